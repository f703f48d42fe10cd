import { expect, test } from 'vitest';

import type { Booking } from '#/rules/records/bookings';

import { getEditRights } from './edit-rights';

const booking: Booking = {
  id: 'booking',
  organizationRef: 'london',
  resourceRef: 'room',
  startDate: '2024-03-08T10:00:00Z',
  endDate: '2024-03-08T12:00:00Z',
  userRefOwner: 'nora',
  userRefCreator: 'nora',
  paymentCategory: 'credits',
  refundThreshold: 'twoHours',
};

const all = ['canMove', 'canResize', 'canChangeQuantity'];

test.each<[string, Partial<Booking>, time: string, string[]]>([
  ['her own', {}, '08:00', all],
  ['that the deadline has overtaken', {}, '08:01', ['canResize']],
  ['that is under way', {}, '11:59', ['canResize']],
  ['that is over', {}, '12:00', []],
  ['that somebody made for her', { userRefCreator: 'tomasz' }, '08:00', []],
  ['that she made for somebody', { userRefOwner: 'tomasz' }, '08:00', []],
  ['that is never refunded', { refundThreshold: 'noRefund' }, '08:00', ['canResize']],
  ['paid by card', { paymentCategory: 'paymentGateway' }, '08:00', ['canMove']],
  ['paid at the desk', { paymentCategory: 'external' }, '08:00', ['canMove']],
  ['paid by a limited day pass', { paymentCategory: 'dayPasses' }, '08:00', ['canMove', 'canResize']],
])('what she can change of a booking %s', (_case, fields, time, rights) => {
  const found = getEditRights({
    booking: { ...booking, ...fields },
    now: Date.parse(`2024-03-08T${time}:00Z`),
    organization: { dayPassesUsageLimit: 'onePerDay' },
    userId: 'nora',
  });
  expect(all.filter((right) => found[right as keyof typeof found])).toEqual(rights);
});
