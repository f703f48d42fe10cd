import type { AppIntl } from './intl.ts';
import { pluralText } from './plurals.ts';
import type { BookedBillItem } from './records/bookings.ts';
import type { Payment, Transaction } from './records/payments.ts';
import type { PriceTier } from './records/resources.ts';

export const PAYMENT_TYPE_FREE = 'PAYMENT_TYPE_FREE';
export const PAYMENT_TYPE_CHARGE_CARD = 'PAYMENT_TYPE_CHARGE_CARD'; // on the company's invoice
export const PAYMENT_TYPE_USER_BILL = 'PAYMENT_TYPE_USER_BILL'; // on the member's own invoice
export const PAYMENT_TYPE_CREDITS_COMPANY = 'PAYMENT_TYPE_CREDITS_COMPANY';
export const PAYMENT_TYPE_CREDITS_PERSONAL = 'PAYMENT_TYPE_CREDITS_PERSONAL';
export const PAYMENT_TYPE_DAY_PASSES_COMPANY = 'PAYMENT_TYPE_DAY_PASSES_COMPANY';
export const PAYMENT_TYPE_DAY_PASSES_PERSONAL = 'PAYMENT_TYPE_DAY_PASSES_PERSONAL';
export const PAYMENT_TYPE_EXTERNAL = 'PAYMENT_TYPE_EXTERNAL';
export const PAYMENT_TYPE_FONDY = 'PAYMENT_TYPE_FONDY';
export const PAYMENT_TYPE_KAKAOPAY = 'PAYMENT_TYPE_KAKAOPAY';
export const PAYMENT_TYPE_MERCADOPAGO = 'PAYMENT_TYPE_MERCADOPAGO';
export const PAYMENT_TYPE_PAYBOX = 'PAYMENT_TYPE_PAYBOX';
export const PAYMENT_TYPE_PAYPAL = 'PAYMENT_TYPE_PAYPAL';
export const PAYMENT_TYPE_PAYSTACK = 'PAYMENT_TYPE_PAYSTACK';
export const PAYMENT_TYPE_PLATA = 'PAYMENT_TYPE_PLATA';
export const PAYMENT_TYPE_STRIPE = 'PAYMENT_TYPE_STRIPE';
export const PAYMENT_TYPE_TAP = 'PAYMENT_TYPE_TAP';
export const PAYMENT_TYPE_WAYFORPAY = 'PAYMENT_TYPE_WAYFORPAY';

type MaybeText = string | null | undefined;

export function paymentTypeIsBill(type: MaybeText): boolean {
  return type === PAYMENT_TYPE_CHARGE_CARD || type === PAYMENT_TYPE_USER_BILL;
}

export function paymentTypeIsCredits(type: MaybeText): boolean {
  return type === PAYMENT_TYPE_CREDITS_COMPANY || type === PAYMENT_TYPE_CREDITS_PERSONAL;
}

export function paymentTypeIsDayPasses(type: MaybeText): boolean {
  return type === PAYMENT_TYPE_DAY_PASSES_COMPANY || type === PAYMENT_TYPE_DAY_PASSES_PERSONAL;
}

export function paymentTypeIsExternal(type: MaybeText): boolean {
  return type === PAYMENT_TYPE_EXTERNAL;
}

export function formatMoney(intl: AppIntl, amount: number, currencyCode: MaybeText): string {
  if (!Number.isFinite(amount)) return '';
  const text = intl.formatNumber(amount, currencyCode ? { style: 'currency', currency: currencyCode } : {});
  // Right to left, the sign of "US$" would land before its letters. The last mark resumes the direction.
  return text.replace(/(\u200f.*[A-Z][$£¥])$/, '$1\u200e\u200f');
}

export function isSameAmount(a: number, b: number): boolean {
  return Math.round(a * 10_000) === Math.round(b * 10_000);
}

/** "1234.5☆", the same in every language. */
export function formatCredits(amount: number | string): string {
  const rounded = Number(Number.parseFloat(String(amount)).toFixed(3));
  return Number.isNaN(rounded) ? '' : `${rounded}☆`;
}

export function formatDayPasses({ dayPasses, intl }: { dayPasses: number; intl: AppIntl }): string {
  if (!Number.isFinite(dayPasses)) return '';
  return pluralText(
    intl,
    dayPasses,
    {
      one: { id: 'number-of-day-pass-one', defaultMessage: '{number} day pass' },
      few: { id: 'number-of-day-passes-few', defaultMessage: '{number} day passes' },
      other: { id: 'number-of-day-passes-other', defaultMessage: '{number} day passes' },
    },
    { number: dayPasses },
  );
}

type TierAmounts = Pick<PriceTier, 'flatAmount' | 'unitAmount'>;

export function displayResourceMoneyPrice({
  currencyCode,
  intl,
  tier,
}: {
  currencyCode: MaybeText;
  intl: AppIntl;
  tier: TierAmounts;
}): string {
  return formatTier(intl, tier, (amount) => formatMoney(intl, amount, currencyCode));
}

export function displayResourceCreditsPrice({ intl, tier }: { intl: AppIntl; tier: TierAmounts }): string {
  return formatTier(intl, tier, formatCredits);
}

function formatTier(
  intl: AppIntl,
  { flatAmount, unitAmount }: TierAmounts,
  format: (amount: number) => string,
): string {
  const hour = intl.formatMessage({ id: 'ZtAZFN', defaultMessage: 'hr' });
  return [
    (flatAmount > 0 || unitAmount === 0) && format(flatAmount),
    unitAmount > 0 && `${format(unitAmount)} / ${hour}`,
  ]
    .filter(Boolean)
    .join(' + ');
}

export function getPaymentPrice({
  intl,
  payment,
}: {
  intl: AppIntl;
  payment: Pick<Payment, 'price'> | null | undefined;
}): string | undefined {
  const { type, money, credits, dayPasses } = payment?.price ?? {};
  if (type === 'money' && money) return formatMoney(intl, money.grossAmount, money.currencyCode);
  if (type === 'credits' && credits) {
    return formatCredits(Math.abs((credits.expiringAmount ?? 0) + (credits.permanentAmount ?? 0)));
  }
  if (type === 'dayPasses' && dayPasses) {
    return formatDayPasses({ dayPasses: Math.abs(dayPasses.totalAmount), intl });
  }
  return undefined;
}

/** For bookings: their payment is spread over a bill item and an older transaction record. */
export function getPaymentPriceDeprecated({
  billItem,
  intl,
  paymentType,
  transaction,
}: {
  billItem: Pick<BookedBillItem, 'grossAmount' | 'currencyCode'> | null | undefined;
  intl: AppIntl;
  paymentType: MaybeText;
  transaction: Pick<Transaction, 'money' | 'credits' | 'dayPasses'> | null | undefined;
}): string | undefined {
  if (paymentTypeIsBill(paymentType)) {
    return billItem ? formatMoney(intl, billItem.grossAmount, billItem.currencyCode) : undefined;
  }
  const { money, credits, dayPasses } = transaction ?? {};
  if (money?.paymentCategory === 'paymentGateway' || money?.paymentCategory === 'external') {
    return formatMoney(intl, money.amount, money.currencyCode);
  }
  if (paymentTypeIsCredits(paymentType) && credits) return formatCredits(Math.abs(credits.amount));
  if (paymentTypeIsDayPasses(paymentType) && dayPasses) {
    return formatDayPasses({ dayPasses: Math.abs(dayPasses.amount), intl });
  }
  return undefined;
}

export function getPriceWithTaxes({
  intl,
  priceLabel,
  taxEnabled,
  taxIsInclusive,
  taxRate,
}: {
  intl: AppIntl;
  priceLabel: MaybeText;
  taxEnabled?: boolean | null;
  taxIsInclusive?: boolean | null;
  taxRate?: number | null;
}): string {
  const note =
    taxEnabled &&
    !taxIsInclusive &&
    intl.formatMessage({ id: 'HD0elB', defaultMessage: '(excl. {taxRate}% tax)' }, { taxRate });
  return [priceLabel, note].filter(Boolean).join(' ');
}
