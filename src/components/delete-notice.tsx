import { getDateTimeConfig } from '#/rules/date-texts';
import type { Message as MessageText } from '#/rules/intl';
import { formatUserName } from '#/rules/names';
import type { User } from '#/rules/records/users';

import { Message, useIntl } from './intl';
import { getProfileHref } from './profile-links';
import { ActionLinkPrimary } from './rich-text/text-rich';

type Kind = 'booking' | 'ticket' | 'order';

export function SectionFooterDeleteNotice({
  kind,
  record: { deleteDate, userDeletedBy },
  onProfileUserPress,
}: {
  kind: Kind;
  record: { deleteDate?: string | null; userDeletedBy?: User | null };
  onProfileUserPress?: () => void;
}) {
  const intl = useIntl();
  const { by, text } = notices[kind];
  const date = intl.formatDate(deleteDate ?? undefined, getDateTimeConfig());
  const userName = formatUserName(userDeletedBy);
  if (!by || !userDeletedBy || !userName) return intl.formatMessage(text, { date });
  return (
    <Message
      {...by}
      values={{
        date,
        userName: (
          <ActionLinkPrimary href={getProfileHref(userDeletedBy.id)} onPress={onProfileUserPress}>
            {userName}
          </ActionLinkPrimary>
        ),
      }}
    />
  );
}

const notices: Record<Kind, { text: MessageText; by?: MessageText }> = {
  booking: {
    text: { id: 'xU4Cmq', defaultMessage: 'This booking was canceled on {date}.' },
    by: { id: 'hU65PQ', defaultMessage: 'This booking was canceled by {userName} on {date}.' },
  },
  ticket: {
    text: { id: 'HmIXfk', defaultMessage: 'This ticket was canceled on {date}.' },
    by: { id: 'SjgdXF', defaultMessage: 'This ticket was canceled by {userName} on {date}.' },
  },
  order: { text: { id: 'KjfvWK', defaultMessage: 'This order was canceled on {date}.' } },
};
