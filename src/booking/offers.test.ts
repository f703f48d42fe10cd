import { expect, test } from 'vitest';

import type { Booking } from '#/rules/records/bookings';
import type { Resource } from '#/rules/records/resources';

import { getOffers } from './offers';

const days = {
  monday: true,
  tuesday: true,
  wednesday: true,
  thursday: true,
  friday: true,
  saturday: true,
  sunday: true,
};
const openFrom = (from: string, to: string) => ({
  enabled: true,
  default: { items: [{ days, hours: { from, to } }] },
});

const makeDesk = (title: string, fields: Partial<Resource> = {}): Resource => ({
  id: title,
  type: 'hotDesk',
  title,
  capacity: 4,
  minimumTime: 60,
  maximumTime: 480,
  bookingStepMinutes: 60,
  ...fields,
});
const book = (resourceRef: string, quantity: number): Booking => ({
  id: `booking of ${resourceRef}`,
  organizationRef: 'london',
  resourceRef,
  startDate: '2024-01-15T09:00:00Z',
  endDate: '2024-01-15T18:00:00Z',
  quantity,
  userRefOwner: 'somebody',
});

test('the member’s own desk comes first, then enough free seats, too few, none', () => {
  const mine = {
    entire: true,
    membership: { id: 'me' },
    subscription: { startDate: '2024-01-01T00:00:00Z' },
  };
  const resources = [
    makeDesk('Full'),
    makeDesk('Too few'),
    makeDesk('beta', { createDate: '2024-01-02' }),
    makeDesk('Beta', { createDate: '2024-01-01' }),
    makeDesk('alpha'),
    makeDesk('Mine', { assignments: [mine] }),
    makeDesk('Over', { schedule: openFrom('09:00', '11:00') }),
  ];
  const offers = getOffers({
    bookings: new Map(
      [book('Full', 4), book('Too few', 3), book('Mine', 4)].map((booking) => [
        booking.resourceRef,
        [booking],
      ]),
    ),
    dateObject: { year: 2024, month: 0, day: 15 },
    membership: { id: 'me' },
    now: Date.parse('2024-01-15T12:00:00Z'),
    organization: { schedule: openFrom('09:00', '18:00'), timezoneId: 'UTC' },
    resources,
    roleType: 'MEMBER_ROLE_TYPE',
    seats: 2,
  });
  expect(offers.map(({ id, isClosed, seatsAvailable }) => [id, seatsAvailable, isClosed])).toEqual([
    ['Mine', 0, false],
    ['alpha', 4, false],
    ['Beta', 4, false],
    ['beta', 4, false],
    ['Too few', 1, false],
    ['Full', 0, false],
    ['Over', 0, true],
  ]);
});
