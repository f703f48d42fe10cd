import type { SupportTicket } from '#/rules/records/support';
import { compareTexts } from '#/rules/text-order';
import { TICKET_STATUS_CLOSED, TICKET_STATUS_SOLVED } from '#/rules/tickets';

/** Stands for "none" among the values of a choice. */
export const NOT_SELECTED_ID = 'NOT_SELECTED_ID';

/** What a link can narrow the list of tickets to: values separated by commas, any of which will do. */
export type TicketFilters = { assignees?: string; statuses?: string; types?: string };

/** The tickets to show: those that somebody still has to work on first, and what changed last before the others. */
export function selectTickets(
  tickets: readonly SupportTicket[],
  { assignees, statuses, types }: TicketFilters,
): SupportTicket[] {
  const tests = [
    makeTest(assignees, ({ userAssignee }) => userAssignee?.id ?? NOT_SELECTED_ID),
    makeTest(statuses, ({ status }) => status),
    makeTest(types, ({ type }) => type),
  ];
  return tickets
    .filter((ticket) => tests.every((isWanted) => isWanted(ticket)))
    .sort(
      (a, b) =>
        Number(isFinished(a)) - Number(isFinished(b)) || compareTexts(b.updateDate ?? '', a.updateDate ?? ''),
    );
}

function makeTest(filter: string | undefined, getValue: (ticket: SupportTicket) => string | undefined) {
  // A link that names a filter twice gives a list, which reads as one with commas.
  const wanted = String(filter ?? '');
  const values = new Set(wanted.split(','));
  return (ticket: SupportTicket) => wanted === '' || values.has(getValue(ticket) ?? '');
}

function isFinished({ status }: SupportTicket): boolean {
  return status === TICKET_STATUS_CLOSED || status === TICKET_STATUS_SOLVED;
}
