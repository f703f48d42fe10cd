import type { Coupon } from '../../src/rules/records/checkout.ts';

type Promocode = { code: string; coupon: Coupon };

export function createPromocodes(): Promocode[] {
  return [
    { code: 'TOWPATH10', coupon: makeCoupon({ type: 'rooms', percentOff: 10, enabledForCredits: true }) },
    { code: 'DESK5', coupon: makeCoupon({ type: 'desks', amountOff: 5, currencyCode: 'GBP' }) },
    { code: 'PROJECTOR', coupon: makeCoupon({ type: 'equipment', percentOff: 33.333 }) },
    { code: 'SOUP', coupon: makeCoupon({ type: 'events', percentOff: 50 }) },
    { code: 'POSTCARD', coupon: makeCoupon({ type: 'products', percentOff: 12.5 }) },
    { code: 'STARS', coupon: makeCoupon({ type: 'creditPackages', percentOff: 20 }) },
    {
      code: 'SETTLE',
      coupon: makeCoupon({
        type: 'subscriptionItems',
        percentOff: 25,
        duration: 'repeating',
        durationInMonths: 3,
      }),
    },
    { code: 'ONTHEHOUSE', coupon: makeCoupon({ type: null, percentOff: 100 }) },
  ];
}

function makeCoupon(fields: Partial<Coupon> = {}): Coupon {
  return { type: 'rooms', duration: 'once', enabledForCredits: false, ...fields };
}
