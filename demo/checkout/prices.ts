import type { Coupon } from '../../src/rules/records/checkout.ts';
import type { CustomTax } from '../../src/rules/records/plans.ts';
import type { Location } from '../world/locations.ts';

/** Before discounts. If a field is missing, nobody can pay that way. */
export type ListPrice = { money?: number; credits?: number; dayPasses?: number };

/** `amount` is without tax, unless the location's prices include it; `grossAmount` is charged. */
export type Total = {
  money?: { amount: number; grossAmount: number };
  credits?: { amount: number };
  dayPasses?: { amount: number };
};

export type Tax = { currencyCode: string; taxRate?: number; taxIsInclusive: boolean };

export function getTotal(
  price: ListPrice,
  { percentOff, coupon }: { percentOff: number; coupon?: Coupon | null },
  tax: Tax,
): Total {
  const share = 1 - percentOff / 100;
  const couponShare = 1 - (coupon?.percentOff ?? 0) / 100;
  const total: Total = {};
  if (price.money !== undefined) {
    const net = price.money * share * couponShare - (coupon?.amountOff ?? 0);
    total.money = addTax(Math.max(0, net), tax);
  }
  if (price.credits !== undefined) {
    total.credits = {
      amount: roundCredits(price.credits * share * (coupon?.enabledForCredits ? couponShare : 1)),
    };
  }
  if (price.dayPasses !== undefined) total.dayPasses = { amount: price.dayPasses };
  return total;
}

export function getTax(location: Location, customTax?: CustomTax | null): Tax {
  const { currencyCode, taxEnabled, taxRate, taxIsInclusive = false } = location;
  if (!taxEnabled) return { currencyCode, taxIsInclusive: false };
  return { currencyCode, taxRate: customTax?.enabled ? (customTax.rate ?? 0) : taxRate, taxIsInclusive };
}

function addTax(net: number, { currencyCode, taxRate = 0, taxIsInclusive }: Tax) {
  const amount = roundMoney(net, currencyCode);
  return {
    amount,
    grossAmount: taxIsInclusive ? amount : roundMoney(amount * (1 + taxRate / 100), currencyCode),
  };
}

export function roundMoney(amount: number, currencyCode: string): number {
  return round(amount, currencyCode === 'KRW' ? 0 : 2);
}

export function roundCredits(amount: number): number {
  return round(amount, 3);
}

function round(amount: number, digits: number): number {
  // 1.005 is stored as a little less, and would lose a cent.
  return Number(Math.round(Number(`${amount.toFixed(9)}e${digits}`)) + `e-${digits}`);
}
