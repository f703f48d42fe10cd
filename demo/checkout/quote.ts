import type { CheckoutQuote, Coupon, ItemPrice } from '../../src/rules/records/checkout.ts';
import type { CustomTax } from '../../src/rules/records/plans.ts';
import type { Location } from '../world/locations.ts';
import type { World } from '../world/world.ts';
import { listPaymentMethods, type Sale } from './methods.ts';
import { listPayers, type Accounts } from './payers.ts';
import {
  getTax,
  getTotal,
  type ListPrice,
  roundCredits,
  roundMoney,
  type Tax,
  type Total,
} from './prices.ts';
import { PURPOSES, type Purpose } from './purposes.ts';

export type Quote = {
  sale: Sale;
  total: Total;
  tax: Tax;
  /** The part of the response that all purchases share; each family adds its own price. */
  answer: Required<Pick<CheckoutQuote<never>, 'paymentMethods' | 'subscriptionDiscount'>> &
    Pick<CheckoutQuote<never>, 'coupon' | 'promocode'>;
};

export function getQuote(
  world: World,
  sale: Sale,
  { promocode, customTax }: { promocode?: unknown; customTax?: CustomTax | null } = {},
): Quote {
  const { location, purpose } = sale;
  const accepted = world.promocodes.find(
    ({ code, coupon }) =>
      code === promocode &&
      (coupon.type == null || coupon.type === PURPOSES[purpose].coupon) &&
      (coupon.currencyCode == null || coupon.currencyCode === location.currencyCode),
  );
  const { percentOff, ...price } = getSaleTotal(world, sale, { coupon: accepted?.coupon, customTax });
  return {
    sale,
    ...price,
    answer: {
      paymentMethods: listPaymentMethods(world, sale),
      subscriptionDiscount: { money: { percentOff }, credits: { percentOff } },
      ...(accepted === undefined ? {} : { coupon: accepted.coupon, promocode: { code: accepted.code } }),
    },
  };
}

export function getSaleTotal(
  world: Accounts,
  { buyerId, location, price, purpose }: Sale,
  { coupon, customTax }: { coupon?: Coupon; customTax?: CustomTax | null } = {},
): Pick<Quote, 'tax' | 'total'> & { percentOff: number } {
  const percentOff = getPercentOff(world, { location, purpose, userId: buyerId });
  const tax = getTax(location, customTax);
  return { percentOff, tax, total: price === 'free' ? FREE : getTotal(price, { percentOff, coupon }, tax) };
}

export function showItemPrice({ answer, tax, total }: Quote, unitPrice: ListPrice): ItemPrice {
  const share = 1 - (answer.subscriptionDiscount?.money?.percentOff ?? 0) / 100;
  return {
    money: total.money && {
      ...tax,
      ...total.money,
      enabled: true,
      unitAmount: roundMoney((unitPrice.money ?? 0) * share, tax.currencyCode),
    },
    credits: total.credits && {
      ...total.credits,
      enabled: true,
      unitAmount: roundCredits((unitPrice.credits ?? 0) * share),
    },
  };
}

const FREE: Total = { money: { amount: 0, grossAmount: 0 } };

export function getPercentOff(
  world: Accounts,
  { location, purpose, userId }: { location: Location; purpose: Purpose; userId: string | undefined },
): number {
  const { discount } = PURPOSES[purpose];
  if (discount === undefined || userId === undefined) return 0;
  const here = listPayers(world, userId).filter(({ seat }) => seat.organizationRef === location.id);
  return Math.max(0, ...here.map(({ account }) => account.subscription?.discounts[discount] ?? 0));
}
