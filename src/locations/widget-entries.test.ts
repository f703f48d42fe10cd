import { expect, test } from 'vitest';

import { getWidgetEntries, isVisitInProgress, type WidgetVisit } from './widget-entries';

test('entries keep their order and take the id of their record; those of no known type are left out', () => {
  const items = [
    { type: 'WIDGET_ITEM_TYPE_VISIT', visit: { id: '7' } },
    { type: 'WIDGET_ITEM_TYPE_PARCEL', parcel: { id: '1' } },
    { type: 'WIDGET_ITEM_TYPE_INVOICE', invoice: { id: '7' } },
    { type: 'WIDGET_ITEM_TYPE_BOOKING' },
    {},
  ];
  expect(getWidgetEntries(items)).toEqual([
    { id: '7', type: 'WIDGET_ITEM_TYPE_VISIT', visit: { id: '7' } },
    { id: '7', type: 'WIDGET_ITEM_TYPE_INVOICE', invoice: { id: '7' } },
  ]);
  expect(getWidgetEntries(undefined)).toEqual([]);
});

test.each([
  ['2026-03-05T09:00:00Z', null, false],
  ['2026-03-05T07:00:00Z', null, true],
  ['2026-03-05T09:00:00Z', '2026-03-05T07:55:00Z', true],
])('at eight, a visit of %s that was checked in at %s is in progress: %s', (date, checkInDate, expected) => {
  const visit: WidgetVisit = { id: '1', code: '4182', date, checkInDate };
  expect(isVisitInProgress(visit, Date.parse('2026-03-05T08:00:00Z'))).toBe(expected);
});
