import type { CouponType } from '../../src/rules/records/checkout.ts';
import type {
  CompanyPaymentPermissions,
  SavedPaymentMethodPermissions,
} from '../../src/rules/records/payment-methods.ts';
import type { InvoicePurpose, PlanDiscounts } from '../../src/rules/records/plans.ts';
import type { ResourceType } from '../../src/rules/records/resources.ts';

export type Purpose =
  | 'rooms'
  | 'desks'
  | 'equipment'
  | 'parking'
  | 'events'
  | 'shop'
  | 'creditPackages'
  | 'plans';

export const PURPOSES: Record<Purpose, Names> = {
  rooms: { discount: 'rooms', coupon: 'rooms', invoice: 'rooms', company: 'roomBookings', card: 'booking' },
  desks: { discount: 'desks', coupon: 'desks', invoice: 'desks', company: 'deskBookings', card: 'booking' },
  equipment: { coupon: 'equipment', invoice: 'equipment', company: 'equipmentBookings', card: 'booking' },
  parking: { invoice: 'parking', company: 'parkingBookings', card: 'booking' },
  events: { discount: 'events', coupon: 'events', invoice: 'events', company: 'eventTickets', card: 'event' },
  shop: { discount: 'shop', coupon: 'products', invoice: 'shop', company: 'shopOrders', card: 'service' },
  creditPackages: {
    discount: 'creditPackages',
    coupon: 'creditPackages',
    invoice: 'creditPackages',
    company: 'creditPackages',
    card: 'credits',
  },
  plans: { coupon: 'subscriptionItems' },
};

type Names = {
  discount?: keyof PlanDiscounts;
  coupon?: CouponType;
  invoice?: InvoicePurpose;
  company?: keyof NonNullable<CompanyPaymentPermissions['invoicePermissions']>;
  card?: keyof SavedPaymentMethodPermissions;
};

export const PURPOSES_OF_RESOURCES: Record<ResourceType, Purpose> = {
  room: 'rooms',
  hotDesk: 'desks',
  dedicatedDesk: 'desks',
  office: 'desks',
  equipment: 'equipment',
  parkingLot: 'parking',
};
