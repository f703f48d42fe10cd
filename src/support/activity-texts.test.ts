import { expect, test } from 'vitest';

import { createAppIntl } from '#/rules/intl';
import type { SupportTicket, TicketActivity } from '#/rules/records/support';

import { getActivityText } from './activity-texts';

const nora = { id: 'nora', name: 'Nora' };
const tomasz = { id: 'tomasz', name: 'Tomasz' };
const byNora = { membership: { user: nora }, user: nora };
const byTomasz = { membership: { user: tomasz }, user: tomasz };
const toTomasz = { membershipAssignee: { user: tomasz } };
const fromNora = { previousAttributes: { membershipAssignee: { user: nora } } };

test.each<[string | undefined, Partial<TicketActivity>, Partial<SupportTicket>?]>([
  ['created this ticket', { type: 'ticketCreated', ...byNora }],
  ['created this ticket for [Nora]', { type: 'ticketCreated', ...byTomasz }],
  ['created this ticket', { type: 'ticketCreated', ...byTomasz }, { membershipRequester: null }],
  ['See example.com', { type: 'comment', data: { text: 'See example.com' } }],
  ['', { type: 'comment', data: { attachments: [{ key: 'a' }] } }],
  ['changed status to Solved', { type: 'statusUpdated', ...byTomasz, data: { status: 'solved' } }],
  ['Status was changed to Solved', { type: 'statusUpdated', data: { status: 'solved' } }],
  [undefined, { type: 'statusUpdated', ...byTomasz, data: { status: 'paused' as 'solved' } }],
  ['removed [Nora] from this ticket', { type: 'assigneeUpdated', ...byTomasz, data: fromNora }],
  ['[Nora] was removed from this ticket', { type: 'assigneeUpdated', data: fromNora }],
  ['assigned [Tomasz] to this ticket', { type: 'assigneeUpdated', ...byTomasz, data: toTomasz }],
  ['[Tomasz] was assigned to this ticket', { type: 'assigneeUpdated', data: { ...fromNora, ...toTomasz } }],
  [undefined, { type: 'merged', ...byTomasz }],
])('%s', (expected, activity, ticket) => {
  const text = getActivityText({
    activity: { id: '1', createDate: '2025-03-01T09:00:00Z', type: 'comment', ...activity },
    drawPerson: (person) => `[${person?.name}]`,
    intl: createAppIntl({ locale: 'en' }),
    ticket: {
      id: '1',
      number: 1,
      createDate: '2025-03-01T09:00:00Z',
      locationRef: 'london',
      membershipRequester: { user: nora },
      ...ticket,
    },
  });
  expect(Array.isArray(text) ? text.join('') : text).toBe(expected);
});
