import type { AppIntl } from '#/rules/intl';
import {
  formatCredits,
  formatDayPasses,
  formatMoney,
  PAYMENT_TYPE_FREE,
  paymentTypeIsCredits,
  paymentTypeIsDayPasses,
} from '#/rules/prices';
import type { BookingPrice, CheckoutQuote, PaymentMethod } from '#/rules/records/checkout';
import type { Organization } from '#/rules/records/locations';

import { formatPercent } from './coupons';

export function getPaymentMethodDefault({
  paymentMethods,
}: {
  paymentMethods: PaymentMethod[];
}): PaymentMethod | undefined {
  const canPay = ({ balance, type }: PaymentMethod) =>
    !(paymentTypeIsCredits(type) || paymentTypeIsDayPasses(type)) || (balance ?? 0) > 0;
  return paymentMethods.find(canPay) ?? paymentMethods[0];
}

/** Whether the purchase request pays at once, without the gateway's page. */
export function isPaidDirectly(
  { category, isSaved }: PaymentMethod,
  amount: number | null | undefined,
): boolean {
  return amount === 0 || isSaved === true || category !== 'paymentGateway';
}

export function isPaymentGatewayAvailable(organization: Organization): boolean {
  return gateways.some(
    (gateway) => organization[`${gateway}ConnectionStatus`] === 'INTEGRATION_CONNECTION_STATUS_CONNECTED',
  );
}

const gateways = [
  'fondy',
  'kakaopay',
  'mercadopago',
  'paybox',
  'paystack',
  'plata',
  'stripe',
  'tap',
  'wayforpay',
] as const;

export function getSubscriptionDiscountDescription({
  intl,
  paymentMethod,
  subscriptionDiscount,
}: {
  intl: AppIntl;
  paymentMethod: PaymentMethod | undefined;
  subscriptionDiscount: CheckoutQuote<unknown>['subscriptionDiscount'];
}): string | undefined {
  const { category } = paymentMethod ?? {};
  const isMoney = category === 'paymentGateway' || category === 'external';
  const part = isMoney ? 'money' : category === 'credits' ? 'credits' : undefined;
  const percentOff = (part && subscriptionDiscount?.[part]?.percentOff) ?? 0;
  if (percentOff <= 0) return undefined;
  return intl.formatMessage(
    { id: '2ErBwq', defaultMessage: '{percentOff} discount applied by subscription.' },
    { percentOff: formatPercent(intl, percentOff) },
  );
}

export function isItemPaymentMethod({ category }: PaymentMethod): boolean {
  return category !== undefined && ['free', 'credits', 'invoice', 'paymentGateway'].includes(category);
}

export function getPaymentBody({
  method: { category, customerId, gateway, id },
  promocode,
  isDirect,
}: {
  method: PaymentMethod;
  promocode: CheckoutQuote<unknown>['promocode'];
  isDirect: boolean;
}) {
  if (category === 'free') return undefined;
  const customer = { id: customerId };
  const methods: Partial<Record<NonNullable<PaymentMethod['category']>, object>> = {
    credits: { credits: { customer } },
    invoice: { invoice: { customer } },
    paymentGateway: { paymentGateway: { type: gateway, ...(isDirect && { id }) } },
  };
  const method = category && methods[category];
  return {
    ...(method && { method: { ...method, type: category } }),
    discounts: promocode ? [{ promocode: { id: promocode.code } }] : [],
  };
}

/** Undefined if the method can't pay this price: nothing can be bought then. */
export function getAmountDue({
  intl,
  method,
  price,
}: {
  intl: AppIntl;
  method: PaymentMethod | undefined;
  price:
    | {
        credits?: { amount: number } | null;
        dayPasses?: { amount: number } | null;
        money?: { grossAmount: number; currencyCode: string } | null;
      }
    | null
    | undefined;
}): { isFree: boolean; label: string } | undefined {
  if (!method || !price) return undefined;
  const { credits, dayPasses, money } = price;
  if (method.type === PAYMENT_TYPE_FREE) return { isFree: true, label: '' };
  if (paymentTypeIsCredits(method.type)) {
    return credits ? { isFree: credits.amount === 0, label: formatCredits(credits.amount) } : undefined;
  }
  if (paymentTypeIsDayPasses(method.type)) {
    return dayPasses
      ? { isFree: false, label: formatDayPasses({ dayPasses: dayPasses.amount, intl }) }
      : undefined;
  }
  return money
    ? { isFree: money.grossAmount === 0, label: formatMoney(intl, money.grossAmount, money.currencyCode) }
    : undefined;
}

type AnyPrice = (BookingPrice & { moneyGrossAmount?: number }) | null;

/** What the method charges, now and later. Other fields of a price may differ in each response. */
export function getAmounts(
  quote: CheckoutQuote<unknown> | undefined,
  method: PaymentMethod | undefined,
): number[] {
  const { price, proratedInterval } = (quote ?? {}) as { price?: AnyPrice; proratedInterval?: AnyPrice };
  const amount = paymentTypeIsCredits(method?.type)
    ? price?.credits?.amount
    : paymentTypeIsDayPasses(method?.type)
      ? price?.dayPasses?.amount
      : (price?.money?.grossAmount ?? price?.moneyGrossAmount);
  return [amount ?? 0, proratedInterval?.moneyGrossAmount ?? 0];
}
