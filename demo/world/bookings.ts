import type { PaymentType } from '../../src/rules/prices.ts';
import type { RefundThreshold } from '../../src/rules/refunds.ts';
import type { PaymentCategory, Transaction } from '../../src/rules/transactions.ts';
import type { Days } from './days.ts';
import type { Location } from './locations.ts';
import { findMainMember, type Person } from './people.ts';
import { createRandom } from './random.ts';
import type { Resource } from './resources.ts';

/** A reservation of any resource, as stored: people, resources and locations are only referred to. */
export type Reservation = {
  id: string;
  title: string;
  memo: string;
  resourceRef: string;
  organizationRef: string;
  startDate: string;
  endDate: string;
  quantity: number;
  createDate: string;
  deleteDate?: string;
  userRefDeletedBy?: string;
  userRefOwner: string;
  userRefCreator: string;
  attendees: { id: string; userRef: string }[];
  refundThreshold: RefundThreshold;
  isCheckInRequired: boolean;
  isCheckedIn: boolean;
  isGCalImported: boolean;
} & Paid;

/** How it is paid: on an invoice, or by a transaction. */
type Paid = {
  paymentType: PaymentType;
  paymentCategory: PaymentCategory;
  billItem?: { id: string; grossAmount: number; currencyCode: string };
  transaction?: Transaction;
};

type Span = { startDate: string; endDate: string };

/** What the main member has booked: three years, and these days everything that can happen to a booking. */
export function createBookings({
  seed,
  people,
  locations,
  resources,
  days,
}: {
  seed: string;
  people: Person[];
  locations: Location[];
  resources: Resource[];
  days: Days;
}): Reservation[] {
  const random = createRandom(`${seed} bookings`);
  const { id: userRef } = findMainMember(people).user;
  const bookings: Reservation[] = [];

  const find = (title: string) => resources.find((resource) => resource.title === title)!;
  const zoneOf = ({ organizationRef }: Resource) =>
    locations.find(({ id }) => id === organizationRef)!.timezoneId;
  const on = (resource: Resource, day: number, from: string, to: string): Span => ({
    startDate: days.at(day, from, zoneOf(resource)),
    endDate: days.at(day, to, zoneOf(resource)),
  });
  const add = (resource: Resource, span: Span, more: Partial<Reservation> & { paid?: Means } = {}) => {
    const { paid = 'free', ...fields } = more;
    const id = `booking-${bookings.length + 1}`;
    const hours =
      ((Date.parse(span.endDate) - Date.parse(span.startDate)) / 3_600_000) * (fields.quantity ?? 1);
    const { currencyCode } = locations.find((location) => location.id === resource.organizationRef)!;
    bookings.push({
      id,
      title: '',
      memo: '',
      resourceRef: resource.id,
      organizationRef: resource.organizationRef,
      quantity: 1,
      createDate: new Date(Date.parse(span.startDate) - 3 * 86_400_000).toISOString(),
      userRefOwner: userRef,
      userRefCreator: userRef,
      attendees: [],
      refundThreshold: resource.refundThreshold,
      isCheckInRequired: false,
      isCheckedIn: false,
      isGCalImported: false,
      ...pay(paid, {
        id,
        amount: hours * priceOf(resource.money),
        credits: hours * priceOf(resource.credits),
        currencyCode,
      }),
      ...span,
      ...fields,
    });
  };

  const yesterday = days.daysAgo(1);
  const unaCorda = find('Una Corda');
  const windows = find('Canal windows');
  add(unaCorda, on(unaCorda, 1, '10:00', '11:30'), {
    title: 'Map room: spring edition',
    paid: 'companyCredits',
  });
  add(find('Schmelzofen'), on(find('Schmelzofen'), 9, '14:00', '17:00'), {
    title: 'Proofs',
    paid: 'companyBill',
  });
  add(find('The Sounding Board'), on(find('The Sounding Board'), 6, '18:00', '21:00'), {
    paid: 'pendingCard',
  });
  add(windows, on(windows, 4, '09:00', '17:00'), { quantity: 2, paid: 'pendingCard', deleteDate: yesterday });
  add(windows, aroundNow(days, -30, 150), { paid: 'dayPasses' });
  add(find('Projector on wheels'), on(find('Projector on wheels'), -1, '09:00', '12:00'), {
    paid: 'disputedCard',
  });
  add(find('Towpath yard'), on(find('Towpath yard'), -2, '08:00', '18:00'), {
    quantity: 2,
    paid: 'ownBill',
    deleteDate: days.daysAgo(3),
    userRefDeletedBy: userRef,
  });

  const usual = resources.filter(
    ({ organizationRef, type }) => isUsual(organizationRef) && type !== 'office',
  );
  for (let day = -4; day > -3 * 365; day -= random.between(3, 10)) {
    const resource = random.chance(0.4) ? windows : random.pick(usual);
    const hour = random.between(8, 15);
    const span = on(resource, day, `${hour}:00`, `${hour + random.between(1, 5)}:30`);
    add(resource, span, {
      quantity: resource.type === 'room' ? 1 : Math.min(resource.capacity, random.pick([1, 1, 1, 2])),
      paid: random.pick(getMeans(resource)),
      ...(random.chance(0.1) ? { deleteDate: span.startDate, userRefDeletedBy: userRef } : {}),
    });
  }
  return bookings;
}

function priceOf({ tiersDiscounted }: Resource['money']): number {
  return tiersDiscounted[0]?.unitAmount ?? 0;
}

function isUsual(organizationId: string): boolean {
  return organizationId === 'london' || organizationId === 'berlin';
}

/** A span around the present moment, on the half hour as people book. */
function aroundNow({ now }: Days, from: number, to: number): Span {
  const halfHour = 30 * 60_000;
  const last = Math.floor(now.getTime() / halfHour) * halfHour;
  return {
    startDate: new Date(last + from * 60_000).toISOString(),
    endDate: new Date(last + to * 60_000).toISOString(),
  };
}

type Means =
  | 'free'
  | 'companyCredits'
  | 'ownCredits'
  | 'dayPasses'
  | 'companyBill'
  | 'ownBill'
  | 'card'
  | 'pendingCard'
  | 'disputedCard'
  | 'atTheDesk';

function getMeans({ credits, dayPassesEnabled, money }: Resource): Means[] {
  return [
    ...(money.enabled ? (['card', 'companyBill', 'ownBill', 'atTheDesk'] as const) : (['free'] as const)),
    ...(credits.enabled ? (['companyCredits', 'ownCredits'] as const) : []),
    ...(dayPassesEnabled ? (['dayPasses', 'dayPasses'] as const) : []),
  ];
}

function pay(means: Means, { id, amount, credits, currencyCode }: Cost): Paid {
  const money = { amount, currencyCode, status: 'APPROVED', paymentCategory: 'paymentGateway' } as const;
  const invoiced = {
    paymentCategory: 'invoice',
    billItem: { id: `bill-item-${id}`, grossAmount: amount, currencyCode },
  } as const;
  const byCredits = {
    paymentCategory: 'credits',
    transaction: { credits: { amount: -credits, status: 'succeeded' } },
  } as const;
  const byCard = { paymentType: 'PAYMENT_TYPE_STRIPE', paymentCategory: 'paymentGateway' } as const;
  const ways: Record<Means, Paid> = {
    free: { paymentType: 'PAYMENT_TYPE_FREE', paymentCategory: 'free' },
    companyCredits: { paymentType: 'PAYMENT_TYPE_CREDITS_COMPANY', ...byCredits },
    ownCredits: { paymentType: 'PAYMENT_TYPE_CREDITS_PERSONAL', ...byCredits },
    dayPasses: {
      paymentType: 'PAYMENT_TYPE_DAY_PASSES_PERSONAL',
      paymentCategory: 'dayPasses',
      transaction: { dayPasses: { amount: -1, status: 'succeeded' } },
    },
    companyBill: { paymentType: 'PAYMENT_TYPE_CHARGE_CARD', ...invoiced },
    ownBill: { paymentType: 'PAYMENT_TYPE_USER_BILL', ...invoiced },
    card: { ...byCard, transaction: { money } },
    pendingCard: { ...byCard, transaction: { money: { ...money, status: 'PENDING' } } },
    disputedCard: { ...byCard, transaction: { money: { ...money, dispute: {} } } },
    atTheDesk: {
      paymentType: 'PAYMENT_TYPE_EXTERNAL',
      paymentCategory: 'external',
      transaction: { money: { ...money, paymentCategory: 'external' } },
    },
  };
  return ways[means];
}

type Cost = { id: string; amount: number; credits: number; currencyCode: string };
