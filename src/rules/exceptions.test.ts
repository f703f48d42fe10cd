import { beforeEach, expect, test, vi } from 'vitest';

import { getAlertErrorOptions, getErrorMessage, getImagePickerErrorMessage } from './exceptions.ts';
import { createAppIntl } from './intl.ts';

const intl = createAppIntl({ locale: 'en' });
const failure = (exception: string, details = {}, message = '') =>
  Object.assign(new Error(message), { details: { exception, ...details } });

beforeEach(() => {
  vi.spyOn(console, 'warn').mockReset().mockReturnValue();
});

test.each([
  [failure('EXCEPTION_BOOKING_CONFLICT'), 'Another booking already exists at the same time.'],
  [
    failure('EXCEPTION_BOOKING_EXCEEDS_MAX_DURATION', { maximumTime: 90 }),
    'You cannot make a booking longer than 1 hour 30 minutes.',
  ],
  [
    failure('EXCEPTION_BOOKING_LESS_THAN_MIN_DURATION', { minimumTime: 1440 }),
    'You cannot make a booking shorter than 1 day.',
  ],
  [failure('EXCEPTION_BOOKING_LESS_THAN_MIN_DURATION'), 'Failed to book. Check all fields and try again.'],
  [
    failure('EXCEPTION_FILE_TOO_LARGE', { maxSize: '10 MB' }),
    'The file is too large. The maximum size is 10 MB.',
  ],
  [failure('EXCEPTION_FILE_TOO_LARGE'), 'The file is too large.'],
  [failure('EXCEPTION_PAYMENT_FAILED', {}, 'Card expired'), 'Card expired'],
  [failure('EXCEPTION_PAYMENT_FAILED'), 'Something went wrong. Try again.'],
  [failure('EXCEPTION_KISI_UNAUTHORIZED'), 'Authorization failed.'],
  [failure('EXCEPTION_PAYMENT_CURRENCY_NOT_VALID'), 'Currency is not valid.'],
])('%o shows %j', (error, text) => {
  expect(getErrorMessage(error, intl)).toBe(text);
  expect(console.warn).not.toHaveBeenCalled();
});

test.each([
  ['BOOKING_PERIOD_ONE_WEEK', 'up to 1 week in'],
  ['BOOKING_PERIOD_TWO_WEEKS', 'up to 2 weeks in'],
  ['BOOKING_PERIOD_ONE_MONTH', 'up to 1 month in'],
  ['BOOKING_PERIOD_THREE_MONTHS', 'up to 3 months in'],
  ['BOOKING_PERIOD_SIX_MONTHS', 'up to 6 months in'],
  ['BOOKING_PERIOD_ONE_YEAR', 'up to 1 year in'],
  ['BOOKING_PERIOD_FOREVER', 'The day is not available for booking.'],
])('the booking period %s reads %j', (bookingPeriod, text) => {
  const error = failure('EXCEPTION_BOOKING_EXCEEDS_BOOK_AHEAD_LIMIT', { bookingPeriod });
  expect(getErrorMessage(error, intl)).toContain(text);
});

test.each([[undefined], [new Error('x')], ['a text'], [failure('EXCEPTION_NEW')], [failure('constructor')]])(
  'an unknown error (%o) shows the general text and logs a warning',
  (error) => {
    expect(getErrorMessage(error, intl)).toBe('Something went wrong. Try again.');
    expect(console.warn).toHaveBeenCalledOnce();
  },
);

test('an alert has the same title for a 401', () => {
  expect(getAlertErrorOptions(Object.assign(new Error(), { status: 401 }), intl)).toEqual({
    title: 'Error',
    text: 'Something went wrong. Try again.',
  });
});

test('a camera without permission asks for it', () => {
  const permission = 'We need access to your camera. Please give permission to access your camera.';
  expect(getImagePickerErrorMessage({ code: 'ERR_USER_REJECTED_PERMISSIONS' }, intl)).toBe(permission);
  expect(getImagePickerErrorMessage(new Error('x'), intl)).toBe('Something went wrong. Try again.');
});
