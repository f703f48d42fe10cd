import { type StoredCompany, makeCompany } from './companies.ts';
import type { Days } from './days.ts';
import { makeMembership, type StoredMembership } from './memberships.ts';
import { ABOUT, type Locale, NAMES } from './names.ts';
import { makePerson, makeUser, type Person } from './people.ts';
import { createRandom } from './random.ts';

/** Creates a huge location's members from all over the world; two in three work for one of the companies. */
export function createCrowd({
  url,
  organizationId,
  people: peopleCount,
  companies: companyCount,
  days,
}: {
  url: string;
  organizationId: string;
  people: number;
  companies: number;
  days: Days;
}): { people: Person[]; memberships: StoredMembership[]; companies: StoredCompany[] } {
  const companies = count(companyCount, (number) => {
    const id = `company-${organizationId}-crowd-${number}`;
    const random = createRandom(id);
    return makeCompany({
      id,
      title: `${random.pick(FIRST_WORDS)} ${random.pick(LAST_WORDS)} ${number}`,
      organizationRef: organizationId,
      createDate: days.daysAgo(random.between(2, 900)),
    });
  });
  const people: Person[] = [];
  const memberships: StoredMembership[] = [];
  for (let number = 1; number <= peopleCount; number += 1) {
    const id = `${organizationId}-crowd-${number}`;
    const random = createRandom(id);
    const locale = random.pick(LOCALES);
    const face = random.chance(0.5) ? 'f' : 'm';
    const name = random.pick(NAMES[locale][face]);
    const surname = random.pick(NAMES[locale].surnames);
    const photoKey = random.chance(0.6) ? `pictures/portraits/${face}-${number % 50}.png` : null;
    const user = makeUser({
      id: `user-${id}`,
      name: name.native,
      surname: surname.native,
      email: `${name.latin}.${surname.latin}.${number}@crowd.example`,
      about: random.chance(0.5) ? random.pick(ABOUT[locale]) : '',
      photoKey,
      photoUrl: photoKey && `${url}/${photoKey}`,
    });
    const createDate = days.daysAgo(random.between(2, 900));
    people.push(makePerson({ user, privacyConsentDate: createDate, termsConsentDate: createDate }));
    const companyRef = companies.length > 0 && random.chance(0.66) ? random.pick(companies).id : null;
    memberships.push(
      makeMembership({
        id: `membership-${id}`,
        userRef: user.id,
        organizationRef: organizationId,
        companyRef,
        createDate,
      }),
    );
  }
  return { people, memberships, companies };
}

function count<Item>(size: number, make: (number: number) => Item): Item[] {
  return Array.from({ length: size }, (_, index) => make(index + 1));
}

const LOCALES = Object.keys(NAMES) as Locale[];
const FIRST_WORDS = [
  'Amber',
  'Birch',
  'Cobalt',
  'Drift',
  'Ember',
  'Fjord',
  'Granite',
  'Harbour',
  'Iris',
  'Juniper',
];
const LAST_WORDS = ['& Daughters', 'Audio', 'Bakery', 'Cartography', 'Editions', 'Labs', 'Legal', 'Studio'];
