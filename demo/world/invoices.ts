import type { Bill, BillItem } from '../../src/rules/records/invoices.ts';
import { type Charge, makeCharge, MEANS } from './charges.ts';
import { type StoredCompany, MAIN_COMPANY_ID } from './companies.ts';
import type { Days } from './days.ts';
import type { Location } from './locations.ts';
import type { With } from './with.ts';

/** Purchases on an invoice aren't in `items`: their charge has an `invoiceRef`. */
export type StoredInvoice = With<
  Omit<Bill, 'status' | 'timezoneId' | 'pdfUrl' | 'paymentType' | 'paymentMethod' | 'transaction'>,
  'createDate'
> & {
  items: BillItem[];
  charge?: Charge;
};

export function getOwnerId({ companyRef, membershipRef }: StoredInvoice): string | null | undefined {
  return companyRef ?? membershipRef;
}

export function createInvoices({
  companies,
  days,
  locations,
}: {
  companies: StoredCompany[];
  days: Days;
  locations: Location[];
}): StoredInvoice[] {
  return DRAFTS.map((draft) => {
    const {
      at = 'london',
      due = 14,
      isDisputed,
      isVoided,
      issued,
      items,
      owner = OWN,
      paid,
      title,
      ...more
    } = draft;
    const id = `invoice-${title.toLowerCase().replace('/', '-')}`;
    const { currencyCode } = locations.find((location) => location.id === at)!;
    const createDate = days.daysAgo(issued ?? 0);
    const { altCurrency } = companies.find((company) => company.id === owner) ?? {};
    const inOther = (amount: number) => Math.round(amount * (altCurrency?.exchangeRate ?? 1) * 100) / 100;
    const amount = Math.round(items.reduce((sum, item) => sum + item.grossAmount, 0) * 100) / 100;
    const alt = altCurrency && { altAmount: inOther(amount), altCurrencyCode: altCurrency.currencyCode };
    const ofOwner = {
      organizationRef: at,
      ...(owner === MAIN_COMPANY_ID ? { companyRef: owner } : { membershipRef: owner }),
    };
    return {
      id,
      title,
      amount,
      currencyCode,
      ...alt,
      ...ofOwner,
      createDate,
      ...(issued === undefined ? {} : { finalizeDate: createDate, dueDate: days.daysAgo(issued - due) }),
      ...(isVoided ? { voidDate: days.daysAgo(1) } : {}),
      ...more,
      items: items.map((item, index) => ({
        id: `${id}-item-${index + 1}`,
        currencyCode,
        taxAmount: Math.round((item.grossAmount / 6) * 100) / 100,
        ...(altCurrency && {
          altCurrencyCode: altCurrency.currencyCode,
          altGrossAmount: inOther(item.grossAmount),
          altTaxAmount: inOther(item.grossAmount / 6),
        }),
        createDate,
        billRef: id,
        ...ofOwner,
        ...item,
      })),
      ...(paid && {
        charge: makeCharge({
          ...MEANS.card,
          id: `charge-${id}`,
          amount: alt?.altAmount ?? amount,
          currencyCode: alt?.altCurrencyCode ?? currencyCode,
          createDate,
          ...(isDisputed && { disputeDate: days.daysAgo(1) }),
          ...paid,
          refunds: (paid.refunds ?? []).map((refund) => ({ createDate: days.daysAgo(1), ...refund })),
        }),
      }),
    };
  });
}

/** Added by the staff, but not on an invoice yet. */
export function createPendingItems(days: Days): BillItem[] {
  return [
    {
      ...custom('Guest badge', 4, 3),
      id: 'pending-guest-badges',
      currencyCode: 'GBP',
      createDate: days.daysAgo(430),
      organizationRef: 'london',
      membershipRef: OWN,
    },
  ];
}

type DraftItem = Pick<BillItem, 'type' | 'title' | 'grossAmount'> & Partial<BillItem>;

type Draft = Pick<Bill, 'title' | 'appliedBalance' | 'autoChargeFailed'> & {
  at?: string;
  owner?: string;
  /** Days ago; none for drafts. */
  issued?: number;
  /** Days from issue. */
  due?: number;
  isDisputed?: true;
  isVoided?: true;
  items: DraftItem[];
  paid?: Partial<Omit<Charge, 'refunds'>> & { refunds?: { amount: number }[] };
};

function custom(title: string, unitAmount: number, quantity = 1): DraftItem {
  return {
    type: 'BILL_ITEM_TYPE_CUSTOM',
    title,
    quantity,
    grossAmount: Math.round(unitAmount * quantity * 100) / 100,
    custom: { title, unitAmount, quantity },
    userCreatedBy: { id: 'user-tomasz', name: 'Tomasz', surname: 'Zieliński' },
  };
}

function credits(amount: number, grossAmount: number): DraftItem {
  return { type: 'BILL_ITEM_TYPE_CREDITS', title: 'Credits', grossAmount, creditOption: { amount } };
}

const OWN = 'membership-nora-london';

const DRAFTS: Draft[] = [
  { title: 'WR-0313', items: [custom('Locker key', 15)] },
  // The booking "booking-invoiced" is on it, too.
  { title: 'WR-0311', issued: 2, items: [custom('Framed map', 48, 2), credits(10, 45)] },
  { title: 'WR-0309', issued: 9, due: 7, autoChargeFailed: true, items: [custom('Lost key card', 20)] },
  { title: 'WR-0304', issued: 12, items: [custom('Paper samples', 64.5)], paid: { status: 'pending' } },
  { title: 'WR-0298', issued: 21, items: [credits(20, 84)], appliedBalance: -6, paid: {} },
  { title: 'WR-0287', issued: 40, items: [custom('Print run', 90)], paid: { refunds: [{ amount: 25 }] } },
  {
    title: 'WR-0276',
    issued: 51,
    items: [custom('Moving day', 30.3)],
    paid: { refunds: [{ amount: 10.1 }, { amount: 20.2 }] },
  },
  {
    title: 'WR-0265',
    issued: 62,
    items: [custom('Sign painting', 120)],
    isDisputed: true,
    paid: {},
  },
  { title: 'WR-0254', issued: 70, isVoided: true, items: [custom('Billed by mistake', 12)] },
  {
    title: '2024/017',
    issued: 85,
    items: [custom('Deposit', 50)],
    paid: { ...MEANS.atTheDesk, label: undefined },
  },
  ...Array.from({ length: 24 }, (_, index) => ({
    title: `WR-0${230 - index * 7}`,
    issued: 95 + index * 30,
    items: [credits(10, 45)],
    paid: {},
  })),
  {
    title: 'GL-1047',
    at: 'berlin',
    owner: 'membership-nora-berlin',
    issued: 5,
    due: 6,
    items: [custom('Glasscherben, sortiert', 59.5), custom('Schlüssel', 11.9, 2)],
  },
  {
    title: 'OC-0091',
    owner: MAIN_COMPANY_ID,
    issued: 3,
    items: [custom('Office cleaning', 85), credits(50, 200)],
  },
  {
    title: 'OC-0088',
    owner: MAIN_COMPANY_ID,
    issued: 33,
    items: [custom('Extra desk', 160)],
    paid: { refunds: [{ amount: 40 }] },
  },
  {
    title: 'OC-0085',
    owner: MAIN_COMPANY_ID,
    issued: 64,
    items: Array.from({ length: 200 }, (_, index) => custom(`Parcel ${index + 1}`, 1.1, (index % 3) + 1)),
    paid: {},
  },
];
