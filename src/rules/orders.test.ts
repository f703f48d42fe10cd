import { expect, test, vi } from 'vitest';

import { createAppIntl, splitMessage } from './intl.ts';
import { getOrderStatusTranslated } from './orders.ts';
import { getTicketStatusTranslated, ticketTypes } from './tickets.ts';

test('orders and tickets share the text "In progress" but have their own word for new', () => {
  const messages = { 'order-status-new': splitMessage('Neu'), q1WWIr: splitMessage('In Arbeit') };
  const intl = createAppIntl({ locale: 'de', messages });
  expect(getOrderStatusTranslated(intl, 'new')).toBe('Neu');
  expect(getTicketStatusTranslated(intl, 'new')).toBe('New');
  expect(getOrderStatusTranslated(intl, 'inProgress')).toBe('In Arbeit');
  expect(getTicketStatusTranslated(intl, 'inProgress')).toBe('In Arbeit');
});

test('a status of the other list has no text', () => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue();
  expect(getOrderStatusTranslated(createAppIntl({ locale: 'en' }), 'solved')).toBeUndefined();
  expect(warn).toHaveBeenCalledWith(expect.stringContaining('getOrderStatusTranslated'), 'solved');
});

test('"Other" is the last ticket type to choose', () => {
  expect(ticketTypes).toHaveLength(14);
  expect(ticketTypes.at(-1)).toBe('other');
});
