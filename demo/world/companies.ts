import type { Company } from '../../src/rules/records/memberships.ts';
import type { Days } from './days.ts';
import type { Location } from './locations.ts';
import type { StoredSubscription } from './plans.ts';
import { createRandom } from './random.ts';

export type StoredCompany = Omit<Company, 'subscription'> & {
  organizationRef: string;
  createDate: string;
  subscription?: StoredSubscription;
};

export function makeCompany(fields: Partial<StoredCompany> = {}): StoredCompany {
  return {
    id: 'company-new',
    title: 'Newcomers & Sons',
    type: 'member',
    email: '',
    organizationRef: 'london',
    membershipRequestsAutoApprove: true,
    createDate: new Date().toISOString(),
    legalName: '',
    taxId: '',
    billingAddress: '',
    businessAddress: { countryCode: null },
    altCurrency: null,
    creditsBalance: 0,
    creditsBalanceExpiring: 0,
    dayPassesBalance: 0,
    dayPassesBalanceExpiring: 0,
    creditsPermissions: FOR_ALL_MEMBERS,
    dayPassesPermissions: { deskBookings: 'companyMembers' },
    invoicePermissions: { ...FOR_ALL_MEMBERS, creditPackages: 'companyMembers' },
    ...fields,
  };
}

const FOR_ALL_MEMBERS = {
  roomBookings: 'companyMembers',
  deskBookings: 'companyMembers',
  equipmentBookings: 'companyMembers',
  parkingBookings: 'companyMembers',
  eventTickets: 'companyMembers',
  shopOrders: 'companyMembers',
} as const;

export function createCompanies(locations: Location[], days: Days): StoredCompany[] {
  return COMPANIES.map(({ id, organizationRef, title, legalName }) => {
    const random = createRandom(id);
    const location = locations.find((other) => other.id === organizationRef)!;
    return makeCompany({
      id,
      title,
      email: random.chance(0.3) ? `accounts@${id.replace('company-', '')}.example` : '',
      organizationRef,
      organization: { id: location.id, title: location.title, currencyCode: location.currencyCode },
      membershipRequestsAutoApprove: id === MAIN_COMPANY_ID || random.chance(0.5),
      createDate: days.daysAgo(random.between(150, 800)),
      legalName,
      businessAddress: { countryCode: COUNTRIES[organizationRef] ?? null },
      creditsBalance: id === MAIN_COMPANY_ID ? 60 : random.between(0, 60),
      dayPassesBalance: id === MAIN_COMPANY_ID ? 8 : random.between(0, 12),
      altCurrency: id === MAIN_COMPANY_ID ? { currencyCode: 'EUR', exchangeRate: 1.17 } : null,
    });
  });
}

export function findEmployer(userId: string): { companyRef: string; isManager: boolean } | undefined {
  const [, place, digits] = /^user-(.+)-(\d+)$/.exec(userId) ?? [];
  const number = Number(digits);
  const company = COMPANIES.find(
    ({ organizationRef, staff: [first, last] }) =>
      organizationRef === place && first <= number && number <= last,
  );
  if (company === undefined) return undefined;
  return {
    companyRef: company.id,
    isManager: company.id !== MAIN_COMPANY_ID && company.staff[0] === number,
  };
}

export const MAIN_COMPANY_ID = 'company-otter-compass';

const COUNTRIES: Record<string, string> = {
  london: 'GB',
  berlin: 'DE',
  dubai: 'AE',
  seoul: 'KR',
  'sao-paulo': 'BR',
};

type Draft = Pick<StoredCompany, 'id' | 'organizationRef' | 'title'> & {
  legalName: string;
  /** Numbers of people: in London, 7 is "user-london-7". */
  staff: [first: number, last: number];
};

const COMPANIES: Draft[] = (
  [
    ['otter-compass', 'london', 'Otter & Compass', 'Otter & Compass Cartography Ltd', [7, 12]],
    ['tallow-lane', 'london', 'Tallow Lane Studio', 'Tallow Lane Studio Ltd', [13, 17]],
    ['second-kettle', 'london', 'Second Kettle', '', [18, 20]],
    ['brackish', 'london', 'Brackish', 'Brackish Sound LLP', [21, 26]],
    ['allotment-ledger', 'london', 'Allotment Ledger', 'Allotment Ledger CIC', [27, 33]],
    ['marsh-daughter', 'london', 'Marsh & Daughter', 'Marsh & Daughter Solicitors LLP', [34, 38]],
    ['pennyroyal', 'london', 'Pennyroyal Press', '', [39, 42]],
    ['zugluft', 'berlin', 'Zugluft', 'Zugluft Lüftungsplanung GmbH', [1, 5]],
    ['kran-komma', 'berlin', 'Kran & Komma', 'Kran & Komma Lektorat GbR', [6, 9]],
    ['lastenheft', 'berlin', 'Lastenheft', 'Lastenheft Fahrradbau GmbH', [10, 16]],
    ['nachtbus', 'berlin', 'Nachtbus Film', 'Nachtbus Filmproduktion UG (haftungsbeschränkt)', [17, 20]],
    ['schoene-statik', 'berlin', 'Schöne Statik', '', [21, 24]],
    ['uebermorgen', 'berlin', 'Übermorgen Labor', 'Übermorgen Labor eG', [25, 32]],
    ['nakhla', 'dubai', 'نخلة ومسطرة', 'Nakhla wa Mistara Architects LLC', [1, 8]],
    ['creekside', 'dubai', 'Creekside Freight', 'Creekside Freight Documents FZE', [9, 15]],
    ['hibr', 'dubai', 'حبر', '', [16, 20]],
    ['jongi-bolt', 'seoul', '종이와 볼트', '', [1, 6]],
    ['thursday-games', 'seoul', '목요일 게임즈', 'Thursday Games Co., Ltd.', [7, 14]],
    ['lantern-fish', 'seoul', 'Lantern Fish Labs', '', [15, 18]],
    ['rio-abaixo', 'sao-paulo', 'Rio Abaixo Podcasts', '', [1, 3]],
  ] as const
).map(([id, organizationRef, title, legalName, [first, last]]) => ({
  id: `company-${id}`,
  organizationRef,
  title,
  legalName,
  staff: [first, last],
}));
