import type { RoleType } from '../../src/rules/records/roles.ts';
import type { User } from '../../src/rules/records/users.ts';
import type { Days } from './days.ts';
import { ABOUT, type Locale, NAMES } from './names.ts';
import { createRandom, type Random } from './random.ts';

/** A person with an account, as the platform keeps it. `user` is the part that others may see. */
export type Person = {
  user: Profile;
  privacyConsentDate: string | null;
  termsConsentDate: string | null;
  /** Ids of the users whom this person blocked. */
  blocks: string[];
  notificationPreferences: Record<string, boolean>;
};

export type Profile = User & {
  email: string;
  photoKey: string | null;
  photoUrl: string | null;
};

/** Somebody's place at a location, from which memberships are made. */
export type Place = { userId: string; organizationId: string; roleType: RoleType };

/** The member whom most journeys sign in as: at home in London, also a member in Berlin. */
export const MAIN_MEMBER_EMAIL = 'nora@lantern.example';

export function createPeople(seed: string, url: string, days: Days): { people: Person[]; places: Place[] } {
  const random = createRandom(`${seed} people`);
  const people: Person[] = [];
  const places: Place[] = [];
  const add = (person: Person, ...organizations: [id: string, roleType?: RoleType][]) => {
    people.push(person);
    for (const [organizationId, roleType = 'MEMBER_ROLE_TYPE'] of organizations) {
      places.push({ userId: person.user.id, organizationId, roleType });
    }
  };

  const known = (number: number, name: string, surname: string, email: string, about: string, man = false) =>
    member({ number, url, days, name, surname, email, about, portrait: man ? 'm' : 'f' });
  add(
    known(1, 'Nora', 'Whitfield', MAIN_MEMBER_EMAIL, 'I draw maps for people who get lost on purpose.'),
    ['london'],
    ['berlin'],
  );
  add(
    known(
      2,
      'Tomasz',
      'Zieliński',
      'tomasz@lantern.example',
      'Community lead at Wharf Road. Ask me anything.',
      true,
    ),
    ['london', 'ADMIN_ROLE_TYPE'],
  );
  add(known(3, 'Ingrid', 'Falk', 'ingrid@lantern.example', 'Hausleitung in der Alten Glaserei.'), [
    'berlin',
    'ADMIN_ROLE_TYPE',
  ]);
  add(known(4, 'ليلى', 'الهاشمي', 'layla@lantern.example', 'مديرة بيت الخور'), ['dubai', 'ADMIN_ROLE_TYPE']);
  add(known(5, '서연', '김', 'seoyeon@lantern.example', '성수 인쇄소 매니저'), ['seoul', 'ADMIN_ROLE_TYPE']);
  add(known(6, 'Caetano', 'Moreira', 'caetano@lantern.example', 'Abrindo a Casa Jatobá.', true), [
    'sao-paulo',
    'ADMIN_ROLE_TYPE',
  ]);
  // Belongs nowhere yet.
  add(known(7, 'Mika', 'Sørensen', 'mika@lantern.example', 'New in town.', true));

  const taken = new Set(people.map(({ user }) => user.email));
  const crowd: [organizationId: string, locale: Locale, size: number][] = [
    ['london', 'en', 70],
    ['berlin', 'de', 54],
    ['dubai', 'ar', 34],
    ['seoul', 'ko', 30],
    ['sao-paulo', 'pt', 6],
  ];
  for (const [organizationId, locale, size] of crowd) {
    for (let count = 0; count < size; count += 1) {
      const number = people.length + 1;
      const { name, surname, email, portrait } = chooseName(random, locale, taken);
      const person = member({
        number,
        url,
        days,
        name,
        // Some people leave out what they need not tell.
        surname: random.chance(0.05) ? '' : surname,
        email,
        about: random.chance(0.45) ? random.pick(ABOUT[locale]) : '',
        portrait: random.chance(0.82) ? portrait : undefined,
      });
      if (random.chance(0.3)) person.user.phoneNumber = phoneNumber(random, locale);
      const second = random.chance(0.08) ? random.pick(crowd)[0] : organizationId;
      add(person, [organizationId], ...(second === organizationId ? [] : [[second] as [string]]));
    }
  }
  meetTheUnavailable(people);
  return { people, places };
}

/** The main member has written with somebody who has left since, and with somebody who blocked her. */
function meetTheUnavailable(people: Person[]): void {
  const [main, gone, angry] = [people[0]!, people[11]!, people[12]!];
  gone.user = withoutPersonalData(gone.user.id, gone.privacyConsentDate!);
  angry.blocks.push(main.user.id);
}

/** The member whose history the world tells. */
export function findMainMember(people: Person[]): Person {
  return people.find(({ user }) => user.email === MAIN_MEMBER_EMAIL)!;
}

/** What stays of somebody who has deleted the account. */
export function withoutPersonalData(id: string, deleteDate: string): Profile {
  return { id, name: '', surname: '', email: '', photoKey: null, photoUrl: null, deleteDate };
}

/** Somebody who has just confirmed an e-mail address. */
export function newcomer(id: string, email: string): Person {
  return {
    user: { id, name: '', surname: '', email, about: '', phoneNumber: '', photoKey: null, photoUrl: null },
    privacyConsentDate: null,
    termsConsentDate: null,
    blocks: [],
    notificationPreferences: preferences(),
  };
}

function member(given: {
  number: number;
  url: string;
  days: Days;
  name: string;
  surname: string;
  email: string;
  about: string;
  portrait?: 'f' | 'm';
}): Person {
  const { number, url, days, portrait, ...profile } = given;
  const photoKey = portrait === undefined ? null : `pictures/portraits/${portrait}${number}.png`;
  const consentDate = days.daysAgo((number + 3) * 2);
  return {
    user: {
      id: `user-${number}`,
      ...profile,
      phoneNumber: '',
      photoKey,
      photoUrl: photoKey === null ? null : `${url}/${photoKey}`,
      emailVisibilityType: number % 5 === 0 ? 'admins' : 'members',
      phoneNumberVisibilityType: number % 3 === 0 ? 'networkMembers' : 'members',
    },
    privacyConsentDate: consentDate,
    termsConsentDate: consentDate,
    blocks: [],
    notificationPreferences: preferences(),
  };
}

function chooseName(random: Random, locale: Locale, taken: Set<string>) {
  const portrait = random.chance(0.5) ? 'f' : 'm';
  const name = random.pick(NAMES[locale][portrait]);
  const surname = random.pick(NAMES[locale].surnames);
  const address = `${name.latin}.${surname.latin}`;
  let email = `${address}@mail.example`;
  for (let number = 2; taken.has(email); number += 1) email = `${address}${number}@mail.example`;
  taken.add(email);
  return { name: name.native, surname: surname.native, email, portrait } as const;
}

/** Numbers that the countries' regulators keep free for stories, where they do so. */
function phoneNumber(random: Random, locale: Locale): string {
  const digits = String(random.between(0, 999)).padStart(3, '0');
  return {
    en: `+44 7700 900${digits}`,
    de: `+49 171 39200${digits.slice(1)}`,
    ar: `+971 50 555 0${digits}`,
    ko: `+82 10 5550 0${digits}`,
    pt: `+55 11 95550 0${digits}`,
  }[locale];
}

function preferences(): Record<string, boolean> {
  const on = [
    'bookingInvitations',
    'bookingStarts',
    'subscriptionUpdates',
    'communityRequests',
    'creditsUpdates',
    'feedCommentCreated',
    'eventStarts',
    'eventCanceled',
    'visitorCheckedIn',
    'visitorRequested',
    'supportTicketCommented',
    'supportTicketUpdated',
  ];
  const off = ['bookingEnds', 'feedPostCreated', 'supportTicketCreated', 'chatMessageCreated'];
  return Object.fromEntries([...on.map((key) => [key, true]), ...off.map((key) => [key, false])]);
}
