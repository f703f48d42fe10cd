import humanizeDuration from 'humanize-duration';

import { getHumanizeConfig, getHumanizeDateConfig } from './date-texts.ts';
import { DAY } from './dates.ts';
import { enumValue } from './enum-text.ts';
import type { AppIntl, Message } from './intl.ts';
import type { BookingPeriod } from './records/locations.ts';

export type ExceptionCode =
  | keyof typeof messages
  | 'EXCEPTION_PAYMENT_CURRENCY_NOT_VALID'
  | ScreenExceptionCode;

/** Codes that single screens handle with their own text or page. */
type ScreenExceptionCode =
  | 'EXCEPTION_ASSIGNMENTS_CONFLICT'
  | 'EXCEPTION_AUTH_TOO_MANY_FAILED_REQUESTS'
  | 'EXCEPTION_BENEFIT_ALREADY_APPLIED'
  | 'EXCEPTION_BOOKING_BILL_PRICE_CHANGE_NOT_ALLOWED'
  | 'EXCEPTION_BRIVO_DIGITAL_CREDENTIALS_UNAVAILABLE'
  | 'EXCEPTION_CONFLICT'
  | 'EXCEPTION_DEPRECATED_APP_VERSION'
  | 'EXCEPTION_EMAIL_IS_DISPOSABLE'
  | 'EXCEPTION_EVENT_ALREADY_JOINED'
  | 'EXCEPTION_INVOICE_HAS_NO_TRANSACTION'
  | 'EXCEPTION_KISI_UNCONFIRMED_EMAIL_ERROR'
  | 'EXCEPTION_KISI_UNLOCK_ERROR'
  | 'EXCEPTION_NO_PRINTERS_CONNECTION'
  | 'EXCEPTION_PAYMENT_METHOD_IS_IN_USE'
  | 'EXCEPTION_ROOM_BOOK_FOR_FREE_LIMIT_EXCEEDED'
  | 'EXCEPTION_VISIT_DATE_NOT_VALID';

export type AlertErrorOptions = { title: string; text: string };

export function getExceptionCode(error: unknown): ExceptionCode | undefined {
  return textOf(fieldsOf(fieldsOf(error).details).exception) as ExceptionCode | undefined;
}

/** The request got no response: its outcome is unknown. */
export function isConnectionError(error: unknown): boolean {
  return getExceptionCode(error) === 'EXCEPTION_FETCH_FAILED';
}

/** A 4xx: the platform did nothing. After any other error, the request may have been carried out. */
export function isRefusal(error: unknown): boolean {
  const { status } = fieldsOf(error);
  return typeof status === 'number' && status >= 400 && status < 500;
}

/** The member called the action off, by signing out or closing the form for example: show no alert. */
export class CalledOffError extends Error {}

/** A 4xx is expected: members without access just have no such list. */
export function isUnexpectedError(error: unknown): boolean {
  return Boolean(error) && !isRefusal(error);
}

export function getErrorMessage(error: unknown, intl: AppIntl): string {
  const code = getExceptionCode(error);
  return getDetailedMessage(code, error, intl) ?? intl.formatMessage(findMessage(code) ?? internalError);
}

export function getAlertErrorOptions(error: unknown, intl: AppIntl): AlertErrorOptions {
  return {
    title: intl.formatMessage({ id: 'alert-error-title', defaultMessage: 'Error' }),
    text: getErrorMessage(error, intl),
  };
}

export function getImagePickerErrorMessage(error: unknown, intl: AppIntl): string {
  return intl.formatMessage(findPickerMessage(textOf(fieldsOf(error).code)) ?? internalError);
}

export function getBookingPeriodLabel(intl: AppIntl, period: string | null | undefined): string | undefined {
  if (!period || !Object.hasOwn(bookingPeriods, period)) {
    console.warn('A `getBookingPeriodLabel` method received an unexpected `case` value.');
    return undefined;
  }
  const { days, unit } = bookingPeriods[period as BookingPeriod];
  return humanizeDuration(days * DAY, getHumanizeConfig(intl.locale, { units: [unit] }));
}

const bookingPeriods: Record<BookingPeriod, { days: number; unit: 'w' | 'mo' | 'y' }> = {
  BOOKING_PERIOD_ONE_WEEK: { days: 7, unit: 'w' },
  BOOKING_PERIOD_TWO_WEEKS: { days: 14, unit: 'w' },
  BOOKING_PERIOD_ONE_MONTH: { days: 30, unit: 'mo' },
  BOOKING_PERIOD_THREE_MONTHS: { days: 90, unit: 'mo' },
  BOOKING_PERIOD_SIX_MONTHS: { days: 180, unit: 'mo' },
  BOOKING_PERIOD_ONE_YEAR: { days: 365, unit: 'y' },
};

/** Texts with values from the response. If it lacks these, the plain text from `messages` is used. */
function getDetailedMessage(code: ExceptionCode | undefined, error: unknown, intl: AppIntl) {
  const details = fieldsOf(fieldsOf(error).details);
  const fill = (message: Message, values: Record<string, string | undefined>) =>
    Object.values(values).includes(undefined) ? undefined : intl.formatMessage(message, values);

  switch (code) {
    case 'EXCEPTION_BOOKING_EXCEEDS_BOOK_AHEAD_LIMIT':
      return fill(
        { id: 'mUR/pr', defaultMessage: 'You can book up to {bookingPeriod} in advance.' },
        { bookingPeriod: getBookingPeriodLabel(intl, textOf(details.bookingPeriod)) },
      );
    case 'EXCEPTION_BOOKING_EXCEEDS_MAX_DURATION':
      return fill(
        { id: 'vQaUpz', defaultMessage: 'You cannot make a booking longer than {maximumTime}.' },
        { maximumTime: minutesText(intl, details.maximumTime) },
      );
    case 'EXCEPTION_BOOKING_LESS_THAN_MIN_DURATION':
      return fill(
        { id: 'dNqkVq', defaultMessage: 'You cannot make a booking shorter than {minimumTime}.' },
        { minimumTime: minutesText(intl, details.minimumTime) },
      );
    case 'EXCEPTION_FILE_TOO_LARGE':
      return fill(
        { id: 'Xmmzgu', defaultMessage: 'The file is too large. The maximum size is {maxSize}.' },
        { maxSize: textOf(details.maxSize) },
      );
    case 'EXCEPTION_PAYMENT_CURRENCY_NOT_VALID':
      return fill(
        { id: 'nC3Yes', defaultMessage: '{label} is not valid.' },
        { label: intl.formatMessage({ id: '55hdQy', defaultMessage: 'Currency' }) },
      );
    case 'EXCEPTION_KISI_UNAUTHORIZED':
    case 'EXCEPTION_PAYMENT_FAILED':
      // Door systems and payment gateways send their own text.
      return textOf(fieldsOf(error).message);
    default:
      return undefined;
  }
}

function minutesText(intl: AppIntl, minutes: unknown): string | undefined {
  if (typeof minutes !== 'number') return undefined;
  return humanizeDuration(minutes * 60_000, getHumanizeDateConfig(intl.locale));
}

function fieldsOf(value: unknown): Record<string, unknown> {
  return typeof value === 'object' && value !== null ? (value as Record<string, unknown>) : {};
}

function textOf(value: unknown): string | undefined {
  return typeof value === 'string' && value !== '' ? value : undefined;
}

const internalError: Message = {
  id: 'suite-alerts-errors-internal-error',
  defaultMessage: 'Something went wrong. Try again.',
};

const priceInvalid: Message = {
  id: 'suite-alerts-errors-price-invalid',
  defaultMessage: 'The price is invalid. Check all fields and try again.',
};

const bookingInvalid: Message = {
  id: 'suite-alerts-errors-booking-invalid',
  defaultMessage: 'Failed to book. Check all fields and try again.',
};

const dayUnavailable: Message = {
  id: '8njS2z',
  defaultMessage: 'The day is not available for booking.',
};

const messages = {
  EXCEPTION_BOOKING_ALREADY_STARTED: {
    id: 'suite-alerts-errors-booking-already-started',
    defaultMessage: 'Unable to reschedule the booking that has already started.',
  },
  EXCEPTION_BOOKING_BOOKER_INVALID: {
    id: 'suite-alerts-errors-booking-booker-invalid',
    defaultMessage: 'Booker has no permission to book in private room.',
  },
  EXCEPTION_BOOKING_CONFLICT: {
    id: 'suite-alerts-errors-booking-conflict',
    defaultMessage: 'Another booking already exists at the same time.',
  },
  EXCEPTION_BOOKING_CREDITS_BALANCE_INVALID: {
    id: 'suite-alerts-errors-booking-point-balance-invalid',
    defaultMessage: 'No available credits.',
  },
  EXCEPTION_BOOKING_DAY_PASSES_LIMIT_EXCEEDED: {
    id: 'iqx/V4',
    defaultMessage: 'You can only use one day pass per day.',
  },
  EXCEPTION_BOOKING_DAY_UNAVAILABLE: dayUnavailable,
  EXCEPTION_BOOKING_DURATION_CHANGE_NOT_ALLOWED: {
    id: 'TkAL5G',
    defaultMessage: 'You cannot change the duration for this type of booking.',
  },
  EXCEPTION_BOOKING_EXCEEDS_BOOK_AHEAD_LIMIT: dayUnavailable,
  EXCEPTION_BOOKING_EXCEEDS_MAX_DURATION: bookingInvalid,
  EXCEPTION_BOOKING_INVALID: bookingInvalid,
  EXCEPTION_BOOKING_INVOICE_PRICE_CHANGE_NOT_ALLOWED: {
    id: 'suite-alerts-errors-booking-charge-card-price-change-not-allowed',
    defaultMessage: 'Unable to change price for current booking.',
  },
  EXCEPTION_BOOKING_LESS_THAN_MIN_DURATION: bookingInvalid,
  EXCEPTION_BOOKING_NOT_FOUND: {
    id: '4KGsrT',
    defaultMessage: 'The booking does not exist or was canceled.',
  },
  EXCEPTION_BOOKING_PARTIAL_DAY_NOT_ALLOWED: {
    id: '0aoW5J',
    defaultMessage: 'Only full-day bookings are allowed.',
  },
  EXCEPTION_BOOKING_PAST_DATE: {
    id: 'suite-alerts-errors-booking-past-date',
    defaultMessage: 'Unable to book in the past.',
  },
  EXCEPTION_BOOKING_PRICE_IS_NOT_VALID: priceInvalid,
  EXCEPTION_BOOKING_START_DATE_GREATER_THAN_END_DATE: {
    id: 'EAPHYo',
    defaultMessage: 'The booking end time cannot be earlier than the start time.',
  },
  EXCEPTION_BOOKING_UNAVAILABLE_TIME_SLOT: {
    id: 'rfa1s9',
    defaultMessage: 'The booking must be within the location’s schedule.',
  },
  EXCEPTION_CREDIT_AMOUNT_LIMIT_EXCEEDED: { id: 'i3rbjZ', defaultMessage: 'Exceeded the limit of credits.' },
  EXCEPTION_DAY_PASSES_BALANCE_INVALID: { id: '4ZTAnQ', defaultMessage: 'No available day passes.' },
  EXCEPTION_EMAIL_NOT_VALID: { id: 'f2YbJk', defaultMessage: 'The email is incorrect.' },
  EXCEPTION_FETCH_FAILED: {
    id: 'FQH67W',
    defaultMessage: 'Something went wrong. Check internet connection.',
  },
  EXCEPTION_FILE_TOO_LARGE: { id: 'fASd9J', defaultMessage: 'The file is too large.' },
  EXCEPTION_FILE_UPLOAD_ERROR: { id: 'gRQgJg', defaultMessage: 'The file upload failed. Try again.' },
  EXCEPTION_INTERNAL_ERROR: internalError,
  EXCEPTION_INVOICE_NOT_FINISHED: {
    id: 'suite-alerts-errors-bill-not-finished',
    defaultMessage: "The month isn't over yet. Try again when the month ends.",
  },
  EXCEPTION_INVOICE_PRICE_IS_NOT_VALID: priceInvalid,
  EXCEPTION_IW_CAPTIVE_PORTAL_NOT_FOUND: {
    id: 'Yc1KiG',
    defaultMessage: 'There was an issue with granting you access. Contact an administrator for assistance.',
  },
  EXCEPTION_KISI_ERROR: { id: 'IGCZOc', defaultMessage: 'The Kisi server is not responding.' },
  EXCEPTION_KISI_UNAUTHORIZED: {
    id: 'suite-alerts-errors-unauthorized',
    defaultMessage: 'Authorization failed.',
  },
  EXCEPTION_MEMBERSHIP_ALREADY_EXISTS: {
    id: 'suite-alerts-errors-membership-already-exists',
    defaultMessage: 'Such member already exists.',
  },
  EXCEPTION_NO_INTERNET: { id: 'suite-alerts-errors-no-internet', defaultMessage: 'No internet connection.' },
  EXCEPTION_PAYMENT_FAILED: internalError,
  EXCEPTION_PAYMENT_METHOD_NOT_VALID: { id: '6LOx2V', defaultMessage: 'Payment method is not valid.' },
  EXCEPTION_PAYMENT_PRICE_LIMIT_HIGH: {
    id: 'suite-alerts-errors-payment-price-high',
    defaultMessage: 'The total amount is higher than the payment system allows.',
  },
  EXCEPTION_PAYMENT_PRICE_LIMIT_LOW: {
    id: 'suite-alerts-errors-payment-price-low',
    defaultMessage: 'The total amount is smaller than the payment system allows.',
  },
  EXCEPTION_PAYMENT_PRICE_NOT_VALID: {
    id: 'suite-alerts-errors-payment-price-invalid',
    defaultMessage:
      "The price is invalid. Make sure it's within the minimum-maximum limits of your payment system.",
  },
  EXCEPTION_USER_HAS_NO_PERMISSION: {
    id: 'suite-alerts-errors-user-have-no-permission',
    defaultMessage: 'No permission to complete the action.',
  },
} satisfies Record<string, Message>;

const findMessage = enumValue<Message>('getErrorMessage', messages);

const cameraPermission: Message = {
  id: '7h+iBJ',
  defaultMessage: 'We need access to your camera. Please give permission to access your camera.',
};

const findPickerMessage = enumValue<Message>('getImagePickerErrorMessage', {
  ERR_MISSING_CAMERA_PERMISSION: cameraPermission,
  ERR_USER_REJECTED_PERMISSIONS: cameraPermission,
});
