import type { PaymentMethod } from '../../src/rules/records/checkout.ts';
import type { PaymentType } from '../../src/rules/records/payments.ts';
import { type Fields, fieldsOf } from '../family.ts';
import type { Location } from '../world/locations.ts';
import type { World } from '../world/world.ts';
import { isAllowed, listPayers, type Payer } from './payers.ts';
import type { ListPrice } from './prices.ts';
import { PURPOSES, type Purpose } from './purposes.ts';

export type Sale = {
  purpose: Purpose;
  location: Location;
  /** An empty price can't be paid, unlike "free". */
  price: ListPrice | 'free';
  buyerId: string;
  /** If it is in a later subscription period, the credits or day passes of that period pay. */
  startDate?: string;
};

export function listPaymentMethods(world: World, sale: Sale): PaymentMethod[] {
  const { price, location, buyerId } = sale;
  if (price === 'free') return [FREE];
  const payers = listPayers(world, buyerId);
  const here = payers.filter(({ seat }) => seat.organizationRef === location.id);
  const nearestFirst = [...here, ...payers.filter((payer) => !here.includes(payer))];
  return [
    ...(price.credits === undefined ? [] : nearestFirst.flatMap((payer) => offerCredits(world, sale, payer))),
    ...(price.dayPasses === undefined ? [] : here.flatMap((payer) => offerDayPasses(sale, payer))),
    ...(price.money === undefined
      ? []
      : [
          ...here.flatMap((payer) => offerInvoice(sale, payer)),
          ...offerSavedCards(world, sale, here),
          ...offerNewCards(location),
          ...(location.externalPaymentsEnabled ? [AT_THE_DESK] : []),
        ]),
  ];
}

export function matchesMethod({ paymentMethodId, paymentType, membershipRefOwner }: Fields) {
  return ({ id, isSaved, membershipRefOwner: owner, type }: PaymentMethod): boolean =>
    paymentMethodId === undefined
      ? type === paymentType && !isSaved && (membershipRefOwner ?? owner) === owner
      : id === paymentMethodId;
}

export function readPromocode(payment: Fields | undefined): unknown {
  const [discount] = Array.isArray(payment?.discounts) ? payment.discounts : [];
  return discount === undefined
    ? undefined
    : fieldsOf(fieldsOf(discount, 'discount').promocode, 'promocode').id;
}

/** `matchesMethod` for tickets and orders, whose newer format has no payment when free. */
export function matchesPaymentMethod(payment: unknown) {
  const { type, ...parts } =
    payment === undefined ? {} : fieldsOf(fieldsOf(payment, 'payment').method, 'method');
  if (type === undefined) return ({ category }: PaymentMethod) => category === 'free';
  const part = fieldsOf(parts[String(type)], 'method');
  if (type !== 'paymentGateway') {
    const { id } = fieldsOf(part.customer, 'customer');
    return ({ category, customerId }: PaymentMethod) => category === type && customerId === id;
  }
  return ({ id, gateway, isSaved }: PaymentMethod) =>
    part.id === undefined ? gateway === part.type && !isSaved : id === part.id;
}

const FREE: PaymentMethod = { id: 'free', type: 'PAYMENT_TYPE_FREE', category: 'free' };
const AT_THE_DESK: PaymentMethod = { id: 'external', type: 'PAYMENT_TYPE_EXTERNAL', category: 'external' };

function offerCredits(world: World, sale: Sale, payer: Payer): PaymentMethod[] {
  const { account, seat, company } = payer;
  const { location, purpose } = sale;
  const home = world.organizations.find(({ id }) => id === seat.organizationRef)!;
  const isForeign = home.id !== location.id;
  const permission = PURPOSES[purpose].company;
  const isBooking = purpose !== 'events' && purpose !== 'shop';
  if (
    !location.creditsEnabled ||
    (isForeign && !(isBooking && location.foreignCreditsPercent !== undefined)) ||
    (permission !== undefined &&
      permission !== 'creditPackages' &&
      !isAllowed(payer, company?.creditsPermissions?.[permission]))
  ) {
    return [];
  }
  const isManager = seat.companyPermission === 'USER_TEAM_ADMIN';
  const balance = account.creditsBalance ?? 0;
  return [
    {
      id: `credits-${account.id}`,
      type: company === undefined ? 'PAYMENT_TYPE_CREDITS_PERSONAL' : 'PAYMENT_TYPE_CREDITS_COMPANY',
      category: 'credits',
      balance,
      ...(isForeign
        ? {
            quotePercent: location.foreignCreditsPercent,
            balanceInBranch: (balance * (location.foreignCreditsPercent ?? 0)) / 100,
          }
        : schedule(sale, payer, 'credits')),
      ...describe(payer, home),
      isCreditsPurchaseAvailable: company === undefined || isManager,
      isCreditsPurchaseAvailableByCompanyManager: company !== undefined && !isManager,
    },
  ];
}

function offerDayPasses(sale: Sale, payer: Payer): PaymentMethod[] {
  const { account, company } = payer;
  if (!sale.location.dayPassesEnabled) return [];
  if (!isAllowed(payer, company?.dayPassesPermissions?.deskBookings)) return [];
  return [
    {
      id: `day-passes-${account.id}`,
      type: company === undefined ? 'PAYMENT_TYPE_DAY_PASSES_PERSONAL' : 'PAYMENT_TYPE_DAY_PASSES_COMPANY',
      category: 'dayPasses',
      balance: account.dayPassesBalance ?? 0,
      ...schedule(sale, payer, 'dayPasses'),
      ...describe(payer, sale.location),
    },
  ];
}

function offerInvoice({ location, purpose }: Sale, payer: Payer): PaymentMethod[] {
  const { account, company } = payer;
  const { invoice, company: permission } = PURPOSES[purpose];
  if (!location.chargeCardEnabled || invoice === undefined) return [];
  if (!account.subscription?.payWithInvoice?.[invoice]) return [];
  if (permission && !isAllowed(payer, company?.invoicePermissions?.[permission])) return [];
  return [
    {
      id: `invoice-${account.id}`,
      type: company === undefined ? 'PAYMENT_TYPE_USER_BILL' : 'PAYMENT_TYPE_CHARGE_CARD',
      category: 'invoice',
      ...describe(payer, location),
    },
  ];
}

function offerSavedCards(
  world: World,
  { location, purpose, buyerId }: Sale,
  payers: Payer[],
): PaymentMethod[] {
  const { card: permission } = PURPOSES[purpose];
  return world.savedCards
    .filter(({ organizationRef, ownerRef, permissions }) => {
      if (organizationRef !== location.id) return false;
      const payer = payers.find(({ company }) => company?.id === ownerRef);
      return payer === undefined
        ? ownerRef === buyerId
        : isAllowed(payer, permission && permissions?.[permission]);
    })
    .map(({ id, label, isDefault, pgType, ownerRef }) => ({
      id,
      type: GATEWAYS[pgType].type,
      category: 'paymentGateway',
      gateway: pgType,
      label,
      description: world.companies.find((company) => company.id === ownerRef)?.title,
      isSaved: true,
      isDefault,
    }));
}

function offerNewCards(location: Location): PaymentMethod[] {
  return Object.entries(GATEWAYS)
    .filter(
      ([gateway]) =>
        location[`${gateway as keyof typeof GATEWAYS}ConnectionStatus`] ===
        'INTEGRATION_CONNECTION_STATUS_CONNECTED',
    )
    .map(([gateway, { type, description, isSavable }]) => ({
      id: `new-${gateway}`,
      type,
      category: 'paymentGateway',
      gateway,
      description,
      isSavable,
    }));
}

const GATEWAYS = {
  stripe: { type: 'PAYMENT_TYPE_STRIPE', description: 'Card, Klarna', isSavable: true },
  fondy: { type: 'PAYMENT_TYPE_FONDY', description: 'Card or bank account', isSavable: true },
  wayforpay: { type: 'PAYMENT_TYPE_WAYFORPAY', description: 'Card', isSavable: true },
  plata: { type: 'PAYMENT_TYPE_PLATA', description: 'Card', isSavable: false },
  tap: { type: 'PAYMENT_TYPE_TAP', description: 'Card', isSavable: false },
  kakaopay: { type: 'PAYMENT_TYPE_KAKAOPAY', description: '카카오페이', isSavable: false },
} satisfies Record<string, { type: PaymentType; description: string; isSavable: boolean }>;

function describe({ account, seat, company }: Payer, { id, title }: Location): Partial<PaymentMethod> {
  return {
    customerId: account.id,
    membershipRefOwner: seat.id,
    companyTitle: company?.title,
    organizationRef: id,
    organizationTitle: title,
  };
}

function schedule(
  { startDate }: Sale,
  { account }: Payer,
  part: 'credits' | 'dayPasses',
): Partial<PaymentMethod> {
  const { subscription } = account;
  const next = subscription?.nextInterval;
  if (next === undefined || !subscription?.[part] || startDate === undefined) return {};
  if (startDate < next.startDate) return {};
  return { scheduleDate: next.startDate, timezoneId: subscription.timezoneId };
}
