import { searchPhoneNumbersInText } from 'libphonenumber-js';

type PhoneNumber = {
  index: number;
  length: number;
  /** In international form, without the extension: "+12133734253". */
  number: string;
  extension?: string;
};

/** The phone numbers of a text that have their country code, found one by one as they are read. */
export function* searchPhoneNumbers(text: string): Generator<PhoneNumber, undefined> {
  for (const { startsAt, endsAt, number } of searchPhoneNumbersInText(text)) {
    yield { index: startsAt, length: endsAt - startsAt, number: number.number, extension: number.ext };
  }
}
