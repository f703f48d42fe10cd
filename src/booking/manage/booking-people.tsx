import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { ActionMoreIcon } from '#/components/headers';
import { Message, useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ButtonFullWithPhoto } from '#/components/list-buttons';
import { ActionLinkPrimary } from '#/components/rich-text/text-rich';
import { useTask } from '#/components/task';
import { useThemeNative } from '#/components/theme';
import { getUserFullNameOrDeleted, getUserLabel } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { Booking } from '#/rules/records/bookings';
import type { User } from '#/rules/records/users';
import { useAccountUserId } from '#/shell/queries';

import { useBookingChanges } from './queries';

/** Whose booking it is and who is invited. The booker can remove everybody, others only themselves. */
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
          <FooterCreator userCreator={userCreator} />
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
  const { onBackground } = useThemeNative();
  const { isRunning, run } = useTask('The person was not removed from the booking:');
  const remove = intl.formatMessage({ id: 'G/yZLu', defaultMessage: 'Remove' });
  return (
    <View style={styles.person}>
      <View style={styles.name}>
        <ButtonFullWithPhoto
          {...getUserLabel({ intl, user })}
          description={user?.company?.title}
          href={user ? getProfilePath(user) : undefined}
        />
      </View>
      {isRunning ? <ActivityIndicator color={onBackground} style={styles.busy} /> : null}
      {onRemove && !isRunning ? (
        <ActionMoreIcon items={[{ label: remove, isDestructive: true, onPress: () => void run(onRemove) }]} />
      ) : null}
    </View>
  );
}

function FooterCreator({ userCreator }: { userCreator: User }) {
  const intl = useIntl();
  return (
    <Message
      id="Bi/f9t"
      defaultMessage="Created by {userCreator}."
      values={{
        userCreator: (
          <ActionLinkPrimary href={getProfilePath(userCreator)}>
            {getUserFullNameOrDeleted({ intl, user: userCreator })}
          </ActionLinkPrimary>
        ),
      }}
    />
  );
}

function getProfilePath({ id }: User): string {
  return fillPath('/suite/profile/:userId', { userId: id });
}

const styles = StyleSheet.create({
  person: { flexDirection: 'row', alignItems: 'center', paddingEnd: 8 },
  name: { flex: 1 },
  // As wide as the button in whose place it stands.
  busy: { width: 48 },
});
