import type { SupportTicket } from '#/rules/records/support';
import { compareTexts } from '#/rules/text-order';
import { TICKET_STATUS_CLOSED, TICKET_STATUS_SOLVED } from '#/rules/tickets';

/** No assignee in a filter, or no type in the form. */
export const NOT_SELECTED_ID = 'NOT_SELECTED_ID';

/** Filters from a link: comma-separated values, any of which matches. */
export type TicketFilters = { assignees?: string; statuses?: string; types?: string };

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

function makeTest(filter = '', getValue: (ticket: SupportTicket) => string | undefined) {
  const values = filter.split(',');
  return (ticket: SupportTicket) => filter === '' || values.includes(getValue(ticket) ?? '');
}

function isFinished({ status }: SupportTicket): boolean {
  return status === TICKET_STATUS_CLOSED || status === TICKET_STATUS_SOLVED;
}
