import { StyleSheet, View } from 'react-native';

import { ActionMoreIcon } from '#/components/headers';
import { Message, useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ButtonProfile, UserLink } from '#/components/profile-links';
import { Spinner } from '#/components/spinner';
import { useTask } from '#/components/task';
import type { Booking } from '#/rules/records/bookings';
import type { User } from '#/rules/records/users';
import { useAccountUserId } from '#/shell/queries';

import { useBookingChanges } from './queries';

export function SectionBookingPeople({ booking }: { booking: Booking }) {
  const intl = useIntl();
  const userId = useAccountUserId();
  const { removeAttendee } = useBookingChanges(booking);
  const { attendees, userCreator, userOwner, userRefOwner } = booking;
  if (!userOwner) return null;
  return (
    <SectionGroup
      header={intl.formatMessage({
        id: 'suite-modal-organization-bookings-booking-create-section-people',
        defaultMessage: 'People',
      })}
      footer={
        userCreator && userCreator.id !== userRefOwner ? (
          <Message
            id="Bi/f9t"
            defaultMessage="Created by {userCreator}."
            values={{ userCreator: <UserLink user={userCreator} /> }}
          />
        ) : undefined
      }
    >
      <ButtonPerson user={userOwner} />
      {attendees?.map(({ id, user }) => (
        <ButtonPerson
          key={id}
          user={user}
          onRemove={
            userId && (userId === userOwner.id || userId === user?.id) ? () => removeAttendee(id) : undefined
          }
        />
      ))}
    </SectionGroup>
  );
}

function ButtonPerson({
  user,
  onRemove,
}: {
  user: User | null | undefined;
  onRemove?: () => Promise<unknown>;
}) {
  const intl = useIntl();
  const { isRunning, run } = useTask('The person was not removed from the booking:');
  const remove = intl.formatMessage({ id: 'G/yZLu', defaultMessage: 'Remove' });
  return (
    <View style={styles.person}>
      <View style={styles.name}>
        <ButtonProfile user={user} description={user?.company?.title} />
      </View>
      {isRunning ? <Spinner style={styles.busy} /> : null}
      {onRemove && !isRunning ? (
        <ActionMoreIcon items={[{ label: remove, isDestructive: true, onPress: () => void run(onRemove) }]} />
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  person: { flexDirection: 'row', alignItems: 'center', paddingEnd: 8 },
  name: { flex: 1 },
  busy: { width: 48 },
});
