import type { AppIntl } from './intl.ts';
import type { Company } from './records/memberships.ts';
import type { User } from './records/users.ts';

export function formatName(name: string | null | undefined, surname: string | null | undefined): string {
  const first = trimmed(name);
  const last = trimmed(surname);
  if (first === '' || last === '') return first + last;
  if (beginsWithCjk.test(last)) return last + first;
  if (endsWithCjk.test(first)) return first + last;
  return `${first} ${last}`;
}

export function isStringTrimmedEmpty(value: string | number | null | undefined): boolean {
  return String(value ?? '').trim() === '';
}

export function formatUserName(user: Pick<User, 'name' | 'surname'> | null | undefined): string | undefined {
  if (!user || isNameless(user)) return undefined;
  return formatName(user.name, user.surname);
}

type NamedUser = Pick<User, 'name' | 'surname' | 'deleteDate' | 'restricted'>;

export function getUserFullNameOrDeleted({
  intl,
  user,
}: {
  intl: AppIntl;
  user: NamedUser | null | undefined;
}): string {
  if (!user) return intl.formatMessage({ id: 'EwRIOm', defaultMessage: 'User' });
  if (user.deleteDate) return intl.formatMessage({ id: '9J0iCw', defaultMessage: 'Deleted user' });
  if (user.restricted) return intl.formatMessage({ id: '115cw4', defaultMessage: 'Unavailable user' });
  if (isNameless(user)) return intl.formatMessage({ id: '3MBRV5', defaultMessage: 'No name' });
  return formatName(user.name, user.surname);
}

export function getUserLabel(person: {
  intl: AppIntl;
  user: (NamedUser & Pick<User, 'photoUrl'>) | null | undefined;
}) {
  return { label: getUserFullNameOrDeleted(person), photoUrl: person.user?.photoUrl };
}

export function getUserFullNameWithCompanyName({
  intl,
  user,
  company,
}: {
  intl: AppIntl;
  user: NamedUser | null | undefined;
  company?: { title?: Company['title'] | null } | null;
}): string {
  const name = getUserFullNameOrDeleted({ intl, user });
  const title = trimmed(company?.title);
  return title === '' ? name : `${name} (${title})`;
}

function isNameless(user: Pick<User, 'name' | 'surname'>): boolean {
  return isStringTrimmedEmpty(user.name) && isStringTrimmedEmpty(user.surname);
}

function trimmed(value: string | null | undefined): string {
  return typeof value === 'string' ? value.trim() : '';
}

// Without Hangul: Korean names are shown with a space, first name first.
const cjk =
  '\u2E80-\u2EFE\u3000-\u303E\u3040-\u309E\u30A0-\u30FE\u31C0-\u31EE\u31F0-\u31FE\u3200-\u32FE\u3300-\u33FE' +
  '\u3400-\u4DBE\u4E00-\u9FFE\uF900-\uFAFE\uFE30-\uFE4E\u{1B000}-\u{1B0FE}\u{20000}-\u{2A6DE}' +
  '\u{2A700}-\u{2B73E}\u{2B740}-\u{2B81E}\u{2F800}-\u{2FA1E}';
const beginsWithCjk = new RegExp(`^[${cjk}]`, 'u');
const endsWithCjk = new RegExp(`[${cjk}]$`, 'u');
