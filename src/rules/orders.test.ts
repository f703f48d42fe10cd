import { expect, test, vi } from 'vitest';

import { createAppIntl } from './intl.ts';
import { getOrderStatusTranslated } from './orders.ts';
import { getTicketStatusTranslated, ticketTypes } from './tickets.ts';

test('orders and tickets share the text "In progress" but have their own word for new', () => {
  const intl = createAppIntl({
    locale: 'en',
    messages: { 'order-status-new': [{ type: 0, value: 'New order' }], q1WWIr: [{ type: 0, value: 'Under way' }] },
  });
  expect([getOrderStatusTranslated(intl, 'new'), getTicketStatusTranslated(intl, 'new')]).toEqual(['New order', 'New']);
  expect(getOrderStatusTranslated(intl, 'inProgress')).toBe(getTicketStatusTranslated(intl, 'inProgress'));
});

test('a status of the other list has no text', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  expect(getOrderStatusTranslated(createAppIntl({ locale: 'en' }), 'solved')).toBeUndefined();
  expect(warn).toHaveBeenCalledWith(expect.stringContaining('getOrderStatusTranslated'), 'solved');
});

test('"Other" is the last ticket type to choose', () => {
  expect(ticketTypes).toHaveLength(14);
  expect(ticketTypes.at(-1)).toBe('other');
});
