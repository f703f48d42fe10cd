import { expect, test } from 'vitest';

import type { SupportTicket } from '#/rules/records/support';

import { selectTickets, type TicketFilters } from './ticket-filters';

const makeTicket = (id: string, updateDate: string, fields: Partial<SupportTicket>): SupportTicket => ({
  id,
  number: 1,
  createDate: '2025-01-01T00:00:00.000Z',
  updateDate: `2025-${updateDate}T00:00:00.000Z`,
  locationRef: 'london',
  ...fields,
});
const tomasz = { userAssignee: { id: 'tomasz' } };
const tickets = [
  makeTicket('solved-today', '03-31', { status: 'solved', type: 'internet', ...tomasz }),
  makeTicket('old', '02-01', { status: 'new', type: 'internet', userAssignee: null }),
  makeTicket('twin-1', '03-01', { status: 'inProgress', type: 'access', ...tomasz }),
  makeTicket('twin-2', '03-01', { status: 'new', type: 'access', userAssignee: { id: 'ingrid' } }),
  makeTicket('odd', '03-02', { status: 'paused' as 'new', type: 'internet' }),
  makeTicket('closed', '03-30', { status: 'closed', type: 'other' }),
];

test.each<[TicketFilters, string]>([
  [{}, 'odd twin-1 twin-2 old solved-today closed'],
  [{ assignees: '', statuses: '', types: '' }, 'odd twin-1 twin-2 old solved-today closed'],
  [{ assignees: 'NOT_SELECTED_ID' }, 'odd old closed'],
  [{ assignees: 'ingrid,NOT_SELECTED_ID' }, 'odd twin-2 old closed'],
  [{ statuses: 'new', types: 'internet' }, 'old'],
  [{ statuses: 'new,solved', types: 'internet,access' }, 'twin-2 old solved-today'],
  [{ types: 'cleaning' }, ''],
])('%o', (filters, expected) => {
  const selected = selectTickets(tickets, filters);
  expect(selected.map(({ id }) => id).join(' ')).toBe(expected);
});
