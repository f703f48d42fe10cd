import { Message, useIntl } from '#/components/intl';
import { ActionLinkPrimary } from '#/components/rich-text/text-rich';
import { getDateTimeConfig } from '#/rules/date-texts';
import { formatUserName } from '#/rules/names';
import { fillPath } from '#/rules/paths';
import type { Booking } from '#/rules/records/bookings';

/** Who canceled a booking, and when. Stands in the footer of a section. */
export function SectionFooterDeleteNotice({
  booking: { deleteDate, userDeletedBy },
  onProfileUserPress,
}: {
  booking: Pick<Booking, 'deleteDate' | 'userDeletedBy'>;
  /** Before the profile opens: a modal closes itself. */
  onProfileUserPress?: () => void;
}) {
  const intl = useIntl();
  const date = intl.formatDate(deleteDate, getDateTimeConfig());
  const userName = formatUserName(userDeletedBy);
  if (!userDeletedBy || !userName) {
    return intl.formatMessage(
      { id: 'xU4Cmq', defaultMessage: 'This booking was canceled on {date}.' },
      { date },
    );
  }
  return (
    <Message
      id="hU65PQ"
      defaultMessage="This booking was canceled by {userName} on {date}."
      values={{
        date,
        userName: (
          <ActionLinkPrimary
            href={fillPath('/suite/profile/:userId', { userId: userDeletedBy.id })}
            onPress={onProfileUserPress}
          >
            {userName}
          </ActionLinkPrimary>
        ),
      }}
    />
  );
}
