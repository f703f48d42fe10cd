import type { RoleType } from '../../src/rules/records/roles.ts';
import type { User } from '../../src/rules/records/users.ts';
import type { Days } from './days.ts';
import { ABOUT, type Locale, NAMES } from './names.ts';
import { createRandom, type Random } from './random.ts';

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

export type Place = { userId: string; organizationId: string; roleType: RoleType };

/** The member whom most journeys sign in as: at home in London, also a member in Berlin. */
export const MAIN_MEMBER_EMAIL = 'nora@lantern.example';
export const MAIN_MEMBER_ID = 'user-nora';

export function makeUser(fields: Partial<Profile> = {}): Profile {
  return {
    id: 'user-ada',
    name: 'Ada',
    surname: 'Wren',
    email: 'ada@mail.example',
    about: '',
    phoneNumber: '',
    photoKey: null,
    photoUrl: null,
    emailVisibilityType: 'members',
    phoneNumberVisibilityType: 'members',
    ...fields,
  };
}

export function makePerson({ user, ...fields }: Partial<Person> = {}): Person {
  return {
    user: user ?? makeUser(),
    privacyConsentDate: null,
    termsConsentDate: null,
    blocks: [],
    notificationPreferences: makePreferences(),
    ...fields,
  };
}

/** People whom journeys know by name, then each location's crowd: "user-london-1" and so on. */
export function createPeople(url: string, days: Days): { people: Person[]; places: Place[] } {
  const people: Person[] = [];
  const places: Place[] = [];
  const add = (
    { portrait, ...fields }: Partial<Profile> & { id: string; portrait?: 'f' | 'm' },
    homes: [organizationId: string, roleType?: RoleType][],
  ) => {
    const random = createRandom(fields.id);
    const photoKey = portrait === undefined ? null : `pictures/portraits/${portrait}-${fields.id}.png`;
    const consentDate = days.daysAgo(random.between(8, 400));
    const user = makeUser({
      photoKey,
      photoUrl: photoKey && `${url}/${photoKey}`,
      emailVisibilityType: random.chance(0.2) ? 'admins' : 'members',
      phoneNumberVisibilityType: random.chance(0.3) ? 'networkMembers' : 'members',
      ...fields,
    });
    people.push(makePerson({ user, privacyConsentDate: consentDate, termsConsentDate: consentDate }));
    for (const [organizationId, roleType = 'MEMBER_ROLE_TYPE'] of homes) {
      places.push({ userId: user.id, organizationId, roleType });
    }
  };

  for (const { homes, ...known } of KNOWN) add(known, homes);
  for (const [organizationId, locale, size] of CROWDS) {
    const taken = new Set<string>();
    for (let number = 1; number <= size; number += 1) {
      const id = `user-${organizationId}-${number}`;
      const random = createRandom(`about ${id}`);
      const { portrait, ...names } = chooseName(random, locale, taken);
      const second = random.chance(0.08) ? random.pick(SECOND_HOMES) : organizationId;
      add(
        {
          id,
          ...names,
          ...(random.chance(0.05) ? { surname: '' } : {}),
          about: random.chance(0.45) ? random.pick(ABOUT[locale]) : '',
          portrait: random.chance(0.82) ? portrait : undefined,
          phoneNumber: random.chance(0.3) ? choosePhoneNumber(random, locale) : '',
          profileInBookingsVisibility: random.pick(PROFILES_IN_BOOKINGS),
          bookingTitleVisibilityType: random.chance(0.3) ? 'company' : 'members',
        },
        [[organizationId], ...(second === organizationId ? [] : [[second] as [string]])],
      );
    }
  }
  meetTheUnavailable(people);
  return { people, places };
}

/** Both have chats with the main member. */
function meetTheUnavailable(people: Person[]): void {
  const find = (id: string) => people.find(({ user }) => user.id === id)!;
  const gone = find('user-london-5');
  gone.user = withoutPersonalData(gone.user.id, gone.privacyConsentDate!);
  find('user-london-6').blocks.push(MAIN_MEMBER_ID);
}

export function withoutPersonalData(id: string, deleteDate: string): Profile {
  return { id, name: '', surname: '', email: '', photoKey: null, photoUrl: null, deleteDate };
}

type Known = Partial<Profile> & {
  id: string;
  portrait: 'f' | 'm';
  homes: [organizationId: string, roleType?: RoleType][];
};

const KNOWN: Known[] = [
  {
    id: MAIN_MEMBER_ID,
    name: 'Nora',
    surname: 'Whitfield',
    email: MAIN_MEMBER_EMAIL,
    about: 'I draw maps for people who get lost on purpose.',
    portrait: 'f',
    homes: [['london'], ['berlin']],
  },
  {
    id: 'user-tomasz',
    name: 'Tomasz',
    surname: 'Zieliński',
    email: 'tomasz@lantern.example',
    about: 'Community lead at Wharf Road. Ask me anything.',
    portrait: 'm',
    homes: [['london', 'ADMIN_ROLE_TYPE']],
  },
  {
    id: 'user-ingrid',
    name: 'Ingrid',
    surname: 'Falk',
    email: 'ingrid@lantern.example',
    about: 'Hausleitung in der Alten Glaserei.',
    portrait: 'f',
    homes: [['berlin', 'ADMIN_ROLE_TYPE']],
  },
  {
    id: 'user-layla',
    name: 'ليلى',
    surname: 'الهاشمي',
    email: 'layla@lantern.example',
    about: 'مديرة بيت الخور',
    portrait: 'f',
    homes: [['dubai', 'ADMIN_ROLE_TYPE']],
  },
  {
    id: 'user-seoyeon',
    name: '서연',
    surname: '김',
    email: 'seoyeon@lantern.example',
    about: '성수 인쇄소 매니저',
    portrait: 'f',
    homes: [['seoul', 'ADMIN_ROLE_TYPE']],
  },
  {
    id: 'user-caetano',
    name: 'Caetano',
    surname: 'Moreira',
    email: 'caetano@lantern.example',
    about: 'Abrindo a Casa Jatobá.',
    portrait: 'm',
    homes: [['sao-paulo', 'ADMIN_ROLE_TYPE']],
  },
  {
    id: 'user-mika',
    name: 'Mika',
    surname: 'Sørensen',
    email: 'mika@lantern.example',
    about: 'New in town.',
    portrait: 'm',
    homes: [],
  },
];

const CROWDS: [organizationId: string, locale: Locale, size: number][] = [
  ['london', 'en', 70],
  ['berlin', 'de', 54],
  ['dubai', 'ar', 34],
  ['seoul', 'ko', 30],
  ['sao-paulo', 'pt', 6],
];

const SECOND_HOMES = ['london', 'berlin', 'dubai', 'seoul'];

const PROFILES_IN_BOOKINGS: User['profileInBookingsVisibility'][] = [
  'USER_PROFILE_IN_BOOKINGS_VISIBILITY_BRANCH_MANAGERS',
  'USER_PROFILE_IN_BOOKINGS_VISIBILITY_COMPANY',
  'USER_PROFILE_IN_BOOKINGS_VISIBILITY_BRANCH',
  'USER_PROFILE_IN_BOOKINGS_VISIBILITY_BRANCH',
  'USER_PROFILE_IN_BOOKINGS_VISIBILITY_NETWORK',
  'USER_PROFILE_IN_BOOKINGS_VISIBILITY_PUBLIC',
];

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

/** Numbers that regulators reserve for fiction, where there are any. */
function choosePhoneNumber(random: Random, locale: Locale): string {
  const digits = String(random.between(0, 999)).padStart(3, '0');
  return {
    en: `+44 7700 900${digits}`,
    de: `+49 171 39200${digits.slice(1)}`,
    ar: `+971 50 555 0${digits}`,
    ko: `+82 10 5550 0${digits}`,
    pt: `+55 11 95550 0${digits}`,
  }[locale];
}

function makePreferences(): Record<string, boolean> {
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
