import { expect, test } from 'vitest';

import { createAppIntl } from './intl.ts';
import {
  getSubscriptionRenewDescription,
  getSubscriptionSpanText,
  getSubscriptionTitle,
  sortSubscriptionItems,
} from './subscriptions.ts';

const intl = createAppIntl({ locale: 'en' });
const now = '2026-03-10T12:00:00Z';

test.each([
  [undefined, 'No items'],
  [[{ plan: { title: 'Own desk' }, title: 'Desk 4', quantity: 1 }], 'Own desk'],
  [
    [{ plan: { title: null }, title: 'Locker', quantity: 2 }, { title: 'Post box' }],
    'Locker\u00a0×\u00a02 and Post box',
  ],
  // An empty plan title is not replaced.
  [[{ plan: { title: '' }, title: 'Locker' }], 'No name'],
])('a subscription to %j is called %s', (items, title) => {
  expect(getSubscriptionTitle({ intl, items })).toBe(title);
});

const running = { startDate: '2026-01-01T00:00:00Z', timezoneId: 'Asia/Seoul', period: 'MONTH' } as const;
// The first of June in Seoul.
const endDate = '2026-05-31T20:00:00Z';

test.each([
  [{ startDate: '2026-03-11T00:00:00Z', endDate }, /^Starts Mar 11, 2026/, /^Starts Mar 11, 2026/],
  [{}, /^Renews forever every month$/, undefined],
  // Bought within the current minute.
  [{ startDate: '2026-03-10T12:00:40Z' }, /^Renews forever every month$/, undefined],
  [{ period: 'THREE_MONTHS' }, /^Renews forever every 3 months$/, undefined],
  [{ endDate, nextInterval: {} }, /^Renews every month until Jun 1, 2026$/, /^Until Jun 1, 2026/],
  [{ endDate }, /^Until Jun 1, 2026$/, /^Until Jun 1, 2026/],
] as const)('a subscription with %j', (fields, renewal, span) => {
  const subscription = { ...running, ...fields };
  expect(getSubscriptionRenewDescription({ intl, subscription }, now)).toMatch(renewal);
  const text = getSubscriptionSpanText({ intl, subscription }, now);
  if (span) expect(text).toMatch(span);
  else expect(text).toBeUndefined();
});

test('items are sorted by name, ignoring case, then by age', () => {
  const items = [
    { id: '4', plan: { title: 'desk' }, createDate: '2026-02-01' },
    { id: '3', title: 'Desk', createDate: '2026-01-01' },
    { id: '2', plan: { title: 'Bench' } },
    { id: '1' },
  ];
  expect(sortSubscriptionItems(items).map(({ id }) => id)).toEqual(['1', '2', '3', '4']);
});
