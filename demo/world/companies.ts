import type { Company } from '../../src/rules/records/memberships.ts';
import type { Days } from './days.ts';
import type { Location } from './locations.ts';

/** A member company of a location. */
export type Firm = Company & { organizationRef: string; createDate: string };

export function createCompanies(locations: Location[], days: Days): Firm[] {
  return TITLES.map(([organizationId, title, legalName], index) => {
    const location = locations.find(({ id }) => id === organizationId)!;
    return {
      id: `company-${index + 1}`,
      title,
      type: 'member',
      email:
        index % 3 === 0 ? `accounts@${title.toLowerCase().replace(/[^a-z]/g, '') || 'office'}.example` : '',
      organizationRef: organizationId,
      organization: { id: location.id, title: location.title, currencyCode: location.currencyCode },
      membershipRequestsAutoApprove: index % 2 === 0,
      createDate: days.daysAgo((index + 5) * 31),
      legalName: legalName ?? '',
      taxId: '',
      billingAddress: '',
      businessAddress: { countryCode: COUNTRIES[organizationId] ?? null },
      altCurrency: null,
      billAutoChargeFailed: false,
      billBalanceToPay: 0,
      creditsBalance: (index * 7) % 60,
      creditsBalanceExpiring: 0,
      dayPassesBalance: (index * 3) % 12,
      dayPassesBalanceExpiring: 0,
    };
  });
}

const COUNTRIES: Record<string, string> = {
  london: 'GB',
  berlin: 'DE',
  dubai: 'AE',
  seoul: 'KR',
  'sao-paulo': 'BR',
};

/** The first one is the main member's. */
const TITLES: [organizationId: string, title: string, legalName?: string][] = [
  ['london', 'Otter & Compass', 'Otter & Compass Cartography Ltd'],
  ['london', 'Tallow Lane Studio', 'Tallow Lane Studio Ltd'],
  ['london', 'Second Kettle'],
  ['london', 'Brackish', 'Brackish Sound LLP'],
  ['london', 'Allotment Ledger', 'Allotment Ledger CIC'],
  ['london', 'Marsh & Daughter', 'Marsh & Daughter Solicitors LLP'],
  ['london', 'Pennyroyal Press'],
  ['berlin', 'Zugluft', 'Zugluft Lüftungsplanung GmbH'],
  ['berlin', 'Kran & Komma', 'Kran & Komma Lektorat GbR'],
  ['berlin', 'Lastenheft', 'Lastenheft Fahrradbau GmbH'],
  ['berlin', 'Nachtbus Film', 'Nachtbus Filmproduktion UG (haftungsbeschränkt)'],
  ['berlin', 'Schöne Statik'],
  ['berlin', 'Übermorgen Labor', 'Übermorgen Labor eG'],
  ['dubai', 'نخلة ومسطرة', 'Nakhla wa Mistara Architects LLC'],
  ['dubai', 'Creekside Freight', 'Creekside Freight Documents FZE'],
  ['dubai', 'حبر'],
  ['seoul', '종이와 볼트'],
  ['seoul', '목요일 게임즈', 'Thursday Games Co., Ltd.'],
  ['seoul', 'Lantern Fish Labs'],
  ['sao-paulo', 'Rio Abaixo Podcasts'],
];
