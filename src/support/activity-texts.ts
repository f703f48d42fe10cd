import type { AppIntl, Message } from '#/rules/intl';
import type { SupportTicket, TicketActivity } from '#/rules/records/support';
import type { User } from '#/rules/records/users';
import { getTicketStatusTranslated } from '#/rules/tickets';

type Person = User | null | undefined;

/** Continues the author's name; without an author, a whole sentence. Undefined for unknown activities. */
export function getActivityText<Drawn>({
  activity: { data, membership, type, user },
  drawPerson,
  intl,
  ticket: { membershipRequester },
}: {
  activity: TicketActivity;
  drawPerson: (person: Person) => Drawn;
  intl: AppIntl;
  ticket: SupportTicket;
}): string | (string | Drawn)[] | undefined {
  const write = (message: Message, people: Record<string, Person> = {}) =>
    intl.formatMessageParts<Drawn>(
      message,
      Object.fromEntries(Object.entries(people).map(([name, person]) => [name, drawPerson(person)])),
    );
  switch (type) {
    case 'comment':
      return data?.text ?? '';
    case 'ticketCreated':
      return membershipRequester && membershipRequester.user?.id !== membership?.user?.id
        ? write(
            { id: 'Nag+ZJ', defaultMessage: 'created this ticket for {user}' },
            { user: membershipRequester.user },
          )
        : write({ id: 'b01BFj', defaultMessage: 'created this ticket' });
    case 'statusUpdated': {
      const status = getTicketStatusTranslated(intl, data?.status);
      const message = user
        ? { id: 'z/V7Ku', defaultMessage: 'changed status to {status}' }
        : { id: 'U43tGk', defaultMessage: 'Status was changed to {status}' };
      return status && intl.formatMessage(message, { status });
    }
    case 'assigneeUpdated': {
      const before = data?.previousAttributes?.membershipAssignee;
      const after = data?.membershipAssignee;
      return before && !after
        ? write(
            user
              ? { id: 'YNNUi3', defaultMessage: 'removed {assigneeBefore} from this ticket' }
              : { id: 'o/DPAd', defaultMessage: '{assigneeBefore} was removed from this ticket' },
            { assigneeBefore: before.user },
          )
        : write(
            user
              ? { id: 'c9cU1d', defaultMessage: 'assigned {assigneeAfter} to this ticket' }
              : { id: 'L9ro6P', defaultMessage: '{assigneeAfter} was assigned to this ticket' },
            { assigneeAfter: after?.user },
          );
    }
    default:
      return undefined;
  }
}
