import { afterEach, beforeEach, expect, test, vi } from 'vitest';

import { createAppIntl } from './intl.ts';
import {
  getInvoiceItemTypeDetailedTranslated,
  getInvoiceItemTypeTranslated,
  getInvoiceStatusDetailedTranslated,
  isInvoiceVisible,
} from './invoices.ts';
import type { Bill, BillItem } from './records/invoices.ts';

const intl = createAppIntl({ locale: 'en' });

beforeEach(() => {
  vi.spyOn(console, 'warn').mockReturnValue();
});
afterEach(() => vi.restoreAllMocks());

const alt = { altAmount: 40, altCurrencyCode: 'EUR' };
const money = { amount: 30.3, currencyCode: 'EUR', status: 'APPROVED' };
const twice = [{ amount: 10.1 }, { amount: 20.2 }];

test.each<[fields: object, text: string]>([
  [{ status: 'draft', ...alt }, 'Draft $34.00'],
  [{ status: 'issued', ...alt }, 'Unpaid €40.00 ($34.00)'],
  [{ status: 'issued', transaction: { money: { ...money, status: 'PROCESSING' } } }, 'Processing $34.00'],
  [{ status: 'voided' }, 'Voided $34.00'],
  [{ status: 'paid', transaction: { money, refunds: [] } }, 'Paid $34.00'],
  [{ status: 'paid', transaction: { money: { ...money, dispute: {} }, refunds: twice } }, 'Disputed $34.00'],
  // Paid and refunded in another currency than invoiced.
  [{ status: 'paid', transaction: { money, refunds: twice } }, 'Refunded €30.30'],
  [{ status: 'paid', transaction: { money, refunds: [{ amount: 10.1 }] } }, 'Partially refunded €10.10'],
  [{ status: 'paid', transaction: { refunds: [{ amount: 34 }] } }, 'Refunded $34.00'],
  [{ status: 'frozen' }, ' $34.00'],
])('an invoice with %j reads %j', (fields, text) => {
  const bill = { id: '1', title: '1', amount: 34, currencyCode: 'USD', organizationRef: '1', ...fields };
  expect(getInvoiceStatusDetailedTranslated(intl, bill as Bill)).toBe(text);
});

const resource = { title: 'Desk 4', organization: { timezoneId: 'Asia/Seoul' } };
const userOwner = { id: '1', name: 'Ada', surname: 'Wren' };
const span = { startDate: '2025-03-01T23:30:00Z', endDate: '2025-03-02T01:00:00Z' };
const order = { product: { title: 'Coffee' } };

test.each<[type: string, fields: object, label: string, detailed?: string]>([
  ['BILL_ITEM_TYPE_CREDITS', { creditOption: { amount: 10 } }, 'Credits (10☆)'],
  ['BILL_ITEM_TYPE_CREDITS', {}, 'Credits'],
  ['BILL_ITEM_TYPE_CUSTOM', { custom: { title: 'Key' } }, 'Key'],
  ['BOOKING_PAYMENT_INVOICE', { booking: { resource, userOwner } }, 'Desk 4 booking of Ada Wren'],
  ['BILL_ITEM_TYPE_DESK_BOOKING', { booking: { resource } }, 'Desk 4 booking'],
  ['BILL_ITEM_TYPE_DESK_BOOKING', { booking: { userOwner } }, 'Booking of Ada Wren'],
  ['BILL_ITEM_TYPE_DESK_BOOKING', {}, 'Booking'],
  ['BILL_ITEM_TYPE_EVENT_USER', { eventUser: { event: { title: 'Yoga' } } }, 'Yoga ticket'],
  [
    'BILL_ITEM_TYPE_EVENT_USER',
    { eventUser: { event: { title: 'Yoga' }, userOwner } },
    'Yoga ticket for Ada Wren',
  ],
  ['BILL_ITEM_TYPE_PLAN', { plan: { title: '', ...span } }, 'Plan', 'Plan Mar 2, 2025'],
  ['BILL_ITEM_TYPE_SERVICE_APPLICATION', { order: { ...order, productOption: { title: '' } } }, 'Coffee'],
  [
    'BILL_ITEM_TYPE_SERVICE_APPLICATION',
    { order: { ...order, productOption: { title: 'Large' } } },
    'Coffee (Large)',
  ],
  // Room bookings use the older name.
  ['BILL_ITEM_TYPE_ROOM_BOOKING', { booking: { resource } }, 'Other'],
])('an item of type %s with %j is labelled %j', (type, fields, label, detailed = label) => {
  const billItem = { type, ...fields } as BillItem;
  expect(getInvoiceItemTypeTranslated({ billItem, intl })).toBe(label);
  expect(getInvoiceItemTypeDetailedTranslated({ billItem, intl, timezoneId: 'Asia/Seoul' })).toMatch(
    detailed,
  );
});

test('a booking on an invoice has the times of its own location', () => {
  const billItem = { type: 'BOOKING_PAYMENT_INVOICE', booking: { resource, ...span } } as BillItem;
  const label = getInvoiceItemTypeDetailedTranslated({ billItem, intl, timezoneId: 'Europe/London' });
  expect(label.replace(/\s/g, ' ')).toMatch(/^Desk 4 booking Mar 2, 2025, 8:30 AM – 10:00 AM/);
});

const member = { id: 'seat', companyRef: 'firm', companyPermission: 'USER_TEAM_MEMBER' };
const manager = { ...member, companyPermission: 'USER_TEAM_ADMIN' };

test.each([
  [{ membershipRef: 'seat' }, member, true],
  [{ membershipRef: 'other' }, manager, false],
  [{ companyRef: 'firm' }, manager, true],
  [{ companyRef: 'firm' }, member, false],
  [{ companyRef: 'other' }, manager, false],
  [{}, member, true],
])('an invoice with %j is shown to %j: %s', (bill, membership, isVisible) => {
  expect(isInvoiceVisible(bill, membership)).toBe(isVisible);
});
