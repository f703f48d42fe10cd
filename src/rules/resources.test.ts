import { describe, expect, test, vi } from 'vitest';

import { createAppIntl } from './intl.ts';
import type { Resource, ResourceAssignment } from './records/resources.ts';
import {
  displayResourceLocation,
  displaySeatsLabel,
  getResourceAssignedCapacityInDate,
  getResourceIsAssignedNotToMe,
  getResourceIsAssignedToMe,
  getResourceTypeIconAndroid,
  getResourceTypeLabel,
  hasResourceAccess,
} from './resources.ts';

const intl = createAppIntl({ locale: 'en' });

test.each([
  ['room', 1, '1 seat'],
  ['hotDesk', 4, '4 seats'],
  ['parkingLot', 2, '2 parking spaces'],
  ['equipment', 1, '1 item'],
  ['constructor', 0, '0 seats'],
])('places of a %s: %i', (type, seats, text) => {
  expect(displaySeatsLabel({ intl, seats, type })).toBe(text);
});

test('places use the plural forms of the language', () => {
  const russian = createAppIntl({
    locale: 'ru',
    messages: {
      'seat-one': [{ type: 0, value: 'место' }],
      'seats-few': [{ type: 0, value: 'места' }],
      'seats-other': [{ type: 0, value: 'мест' }],
    },
  });
  expect([1, 3, 5, 21].map((seats) => displaySeatsLabel({ intl: russian, seats, type: 'room' }))).toEqual([
    '1 место',
    '3 места',
    '5 мест',
    '21 место',
  ]);
});

test('a type that the app does not know has no label and no icon', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect(getResourceTypeLabel(intl, 'hotDesk')).toBe('Hot desk');
  expect(getResourceTypeLabel(intl, 'constructor')).toBeUndefined();
  expect(getResourceTypeIconAndroid({ type: 'boat' })).toBeUndefined();
  expect(warn.mock.calls).toEqual([
    ['A `getResourceTypeLabel` method received an unexpected `case` value.'],
    ['A `getResourceTypeIconAndroid` method received an unexpected `case` value.'],
  ]);
  warn.mockRestore();
});

describe('a rental', () => {
  const day = { dateObject: { year: 2024, month: 2, day: 5 }, timezoneId: 'Asia/Tokyo' };
  const [dayStart, dayEnd] = ['2024-03-04T15:00:00.000Z', '2024-03-05T15:00:00.000Z'];
  const membership = { id: 'anna', companyRef: 'bakery' };

  test.each<[string, ResourceAssignment['subscription'], boolean]>([
    ['that ended as the day began', { startDate: '2023-01-01T00:00:00Z', endDate: dayStart }, false],
    ['that starts as the day ends', { startDate: dayEnd }, false],
    ['from the last minute on', { startDate: '2024-03-05T14:59:00Z', endDate: '2025-01-01T00:00:00Z' }, true],
    ['without an end', { startDate: '2023-01-01T00:00:00Z', endDate: null }, true],
    ['without a subscription', null, false],
  ])('%s', (_case, subscription, isActive) => {
    const resource = resourceWith({ entire: true, subscription, membership: { id: 'ben' } });
    expect(getResourceIsAssignedNotToMe({ resource, membership, ...day })).toBe(isActive);
  });

  test.each<[string, Partial<ResourceAssignment>[], typeof membership | undefined, boolean, boolean]>([
    ['of others', [{ membership: { id: 'ben' } }], membership, false, false],
    ['of the member', [{ membership: { id: 'anna' } }], membership, true, true],
    ["of the member's company", [{ company: { id: 'bakery' } }], membership, true, true],
    [
      'of others and the member',
      [{ company: { id: 'mill' } }, { membership: { id: 'anna' } }],
      membership,
      true,
      true,
    ],
    ['of others, when signed out', [{ membership: { id: 'ben' } }], undefined, false, false],
    ['of some places only', [{ entire: false, quantity: 1 }], undefined, false, true],
  ])('%s', (_case, assignments, member, isMine, isOffered) => {
    const subscription = { startDate: '2024-01-01T00:00:00Z' };
    const resource = resourceWith(
      ...assignments.map((assignment) => ({ entire: true, subscription, ...assignment })),
    );
    expect(getResourceIsAssignedToMe({ resource, membership: member, ...day })).toBe(isMine);
    expect(hasResourceAccess({ resource, membership: member, ...day })).toBe(isOffered);
  });

  test('of some places takes them while it lasts', () => {
    const resource = resourceWith(
      { quantity: 3, subscription: { startDate: '2024-01-01T00:00:00Z', endDate: dayStart } },
      { quantity: 2, subscription: { startDate: '2024-01-01T00:00:00Z' } },
      { entire: true, quantity: 9, subscription: { startDate: '2024-01-01T00:00:00Z' } },
    );
    expect(getResourceAssignedCapacityInDate(resource, day.dateObject, day.timezoneId)).toBe(2);
  });

  test('does not matter if the role may not see the resource', () => {
    const resource = { ...resourceWith(), visibilityType: 'members' as const };
    expect(hasResourceAccess({ resource, roleType: 'MEMBER_NETWORK_ROLE_TYPE', ...day })).toBe(false);
    expect(hasResourceAccess({ resource, roleType: 'MEMBER_ROLE_TYPE', ...day })).toBe(true);
    expect(hasResourceAccess({ resource: undefined, roleType: 'MEMBER_ROLE_TYPE', ...day })).toBe(false);
  });
});

test('a resource is named with its location, if known', () => {
  expect(displayResourceLocation({ title: 'Studio', organization: { title: 'Old Town' } })).toBe(
    'Old Town, Studio',
  );
  expect(displayResourceLocation({ title: 'Studio' })).toBe('Studio');
  expect(displayResourceLocation(undefined)).toBeUndefined();
});

function resourceWith(
  ...assignments: ResourceAssignment[]
): Pick<Resource, 'assignments' | 'visibilityType'> {
  return { visibilityType: 'public', assignments };
}
