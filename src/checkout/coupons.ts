import type { AppIntl, Message } from '#/rules/intl';
import { pluralText } from '#/rules/plurals';
import { formatMoney } from '#/rules/prices';
import type { Coupon, CouponType } from '#/rules/records/checkout';

type CouponArguments = { coupon: Coupon; intl: AppIntl };

export function getCouponDiscount({ coupon, intl }: CouponArguments): string {
  const { amountOff, currencyCode, percentOff } = coupon;
  const value = amountOff ? formatMoney(intl, amountOff, currencyCode) : formatPercent(intl, percentOff ?? 0);
  return intl.formatMessage({ id: '/fP74S', defaultMessage: '{value} off' }, { value });
}

export function getCouponLabel({ coupon, intl }: CouponArguments): string {
  const type = coupon.type && Object.hasOwn(typeLabels, coupon.type) ? typeLabels[coupon.type] : undefined;
  return [
    type && intl.formatMessage(type),
    getCouponDiscount({ coupon, intl }),
    coupon.type === 'subscriptionItems' && getCouponDuration({ coupon, intl }),
  ]
    .filter(Boolean)
    .join(' ');
}

export function formatPercent(intl: AppIntl, percent: number): string {
  return intl.formatNumber(percent / 100, { style: 'percent', maximumFractionDigits: 2 });
}

function getCouponDuration({ coupon: { duration, durationInMonths }, intl }: CouponArguments): string {
  if (duration === 'forever') return intl.formatMessage({ id: 'GpmtFQ', defaultMessage: 'forever' });
  if (duration === 'once') return intl.formatMessage({ id: '/GXWnz', defaultMessage: 'once' });
  const months = Number(durationInMonths);
  return pluralText(
    intl,
    months,
    {
      one: { id: 'number-of-month-one-lable', defaultMessage: 'for {number} month' },
      few: { id: 'number-of-months-few-lable', defaultMessage: 'for {number} months' },
      other: { id: 'number-of-months-other-lable', defaultMessage: 'for {number} months' },
    },
    { number: months },
  );
}

const typeLabels: Record<CouponType, Message> = {
  creditPackages: { id: '3J61oz', defaultMessage: 'Credit packages' },
  desks: { id: '0R85jF', defaultMessage: 'Desks' },
  equipment: { id: 'r80fiF', defaultMessage: 'Equipment' },
  events: { id: 'ZvKSfJ', defaultMessage: 'Events' },
  products: { id: '7NFfmz', defaultMessage: 'Products' },
  rooms: { id: 'xIHOhT', defaultMessage: 'Rooms' },
  subscriptionItems: { id: 'gJWxmA', defaultMessage: 'Subscription items' },
};
