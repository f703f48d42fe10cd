import type { AppIntl } from './intl.ts';
import { pluralText } from './plurals.ts';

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

/** How a booking or purchase is paid. Those after "external" are payment gateways. */
export type PaymentType =
  | typeof PAYMENT_TYPE_FREE
  | typeof PAYMENT_TYPE_CHARGE_CARD
  | typeof PAYMENT_TYPE_USER_BILL
  | typeof PAYMENT_TYPE_CREDITS_COMPANY
  | typeof PAYMENT_TYPE_CREDITS_PERSONAL
  | typeof PAYMENT_TYPE_DAY_PASSES_COMPANY
  | typeof PAYMENT_TYPE_DAY_PASSES_PERSONAL
  | typeof PAYMENT_TYPE_EXTERNAL
  | typeof PAYMENT_TYPE_FONDY
  | typeof PAYMENT_TYPE_KAKAOPAY
  | typeof PAYMENT_TYPE_MERCADOPAGO
  | typeof PAYMENT_TYPE_PAYBOX
  | typeof PAYMENT_TYPE_PAYPAL
  | typeof PAYMENT_TYPE_PAYSTACK
  | typeof PAYMENT_TYPE_PLATA
  | typeof PAYMENT_TYPE_STRIPE
  | typeof PAYMENT_TYPE_TAP
  | typeof PAYMENT_TYPE_WAYFORPAY;

export type PriceType = 'money' | 'credits' | 'dayPasses';

/** The price of a payment: the part that `type` names is there. */
export type Price = {
  type: PriceType;
  money?: { grossAmount: number; currencyCode: string } | null;
  credits?: { expiringAmount?: number; permanentAmount?: number } | null;
  dayPasses?: { totalAmount: number } | null;
};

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

/** An amount of money as the interface language writes it. */
export function formatMoney(intl: AppIntl, amount: number, currencyCode: string): string {
  const text = intl.formatNumber(amount, { style: 'currency', currency: currencyCode });
  // In a line that runs from the right the sign of "US$" would land before its letters.
  return text.replace(/(\u200f.*[A-Z][$£¥])$/, '$1\u200e');
}

/** "1234.5☆": the same in every language, at most three decimals. */
export function formatCredits(amount: number | string): string {
  // toFixed rounds the stored value and halves away from zero; the way back through Number drops the zeros.
  const rounded = Number(Number.parseFloat(String(amount)).toFixed(3));
  return Number.isNaN(rounded) ? '' : `${rounded}☆`;
}

export function formatDayPasses({ dayPasses, intl }: { dayPasses: number; intl: AppIntl }): string {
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

/** The price of an event ticket or shop order. */
export function getPaymentPrice({
  intl,
  payment,
}: {
  intl: AppIntl;
  payment: { price?: Price | null } | null | undefined;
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

/** The price of a booking, whose payment is spread over a bill item and an older transaction record. */
export function getPaymentPriceDeprecated({
  billItem,
  intl,
  paymentType,
  transaction,
}: {
  billItem: { grossAmount: number; currencyCode: string } | null | undefined;
  intl: AppIntl;
  paymentType: MaybeText;
  transaction:
    | {
        money?: { amount: number; currencyCode: string; paymentCategory?: string | null } | null;
        credits?: { amount: number } | null;
        dayPasses?: { amount: number } | null;
      }
    | null
    | undefined;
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

/** "€10.00 (excl. 20% tax)": the label as it is where the tax is in the price already. */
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
