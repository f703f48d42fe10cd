import { isValidPhoneNumber } from 'libphonenumber-js';

import { isStringTrimmedEmpty } from './names.ts';

type FieldValue = string | null | undefined;

export function isStringFilled(value: FieldValue): boolean {
  return !isStringTrimmedEmpty(value);
}

export function isEmailFilledAndValid(value: FieldValue): boolean {
  const email = (value ?? '').trim().toLowerCase();
  return email.length <= 254 && emailPattern.test(email);
}

export function isEmailEmptyOrValid(value: FieldValue): boolean {
  return isStringTrimmedEmpty(value) || isEmailFilledAndValid(value);
}

/** Only numbers with their country code ("+49 ...") are valid: the app knows no country to add. */
export function isMobilePhoneNumberEmptyOrValid(value: FieldValue): boolean {
  const phoneNumber = (value ?? '').trim();
  return phoneNumber === '' || isValidPhoneNumber(phoneNumber);
}

/** `balance` is what would remain after the payment. */
export function isCreditBalanceValid(balance: number, scheduleDate?: string | null): boolean {
  return Boolean(scheduleDate) || balance >= 0;
}

// Plain ASCII before the "@", any script in the domain.
const emailPattern = new RegExp(
  "^(?=[^@]{1,64}@\\S+$)[a-z0-9!#$%&'*+/=?^_`{|}~-]+(\\.[a-z0-9!#$%&'*+/=?^_`{|}~-]+)*@" +
    '([a-z0-9\u00A1-\uFFFF]([a-z0-9\u00A1-\uFFFF-]{0,61}[a-z0-9\u00A1-\uFFFF])?\\.)+' +
    '(xn--[a-z0-9-]{2,59}|[a-z\u00A1-\uFFFF]{2,63})$',
);
