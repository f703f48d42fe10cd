import { searchPhoneNumbersInText } from 'libphonenumber-js';

type PhoneNumber = {
  index: number;
  length: number;
  /** In international form, without the extension: "+12133734253". */
  number: string;
  extension?: string;
};

/** Finds phone numbers with a country code, lazily. */
export function* searchPhoneNumbers(text: string): Generator<PhoneNumber, undefined> {
  for (const { startsAt, endsAt, number } of searchPhoneNumbersInText(text)) {
    yield { index: startsAt, length: endsAt - startsAt, number: number.number, extension: number.ext };
  }
}
