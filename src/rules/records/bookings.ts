import type { BillItem } from './invoices.ts';
import type { PaymentCategory, PaymentType, RefundThreshold, Transaction } from './payments.ts';
import type { ResourceSummary } from './resources.ts';
import type { User } from './users.ts';

export type Booking = {
  id: string;
  organizationRef: string;
  resourceRef: string;
  resource?: ResourceSummary | null;
  title?: string | null;
  memo?: string | null;
  startDate: string;
  endDate: string;
  quantity?: number | null;
  createDate?: string;
  /** Set once canceled, as in tickets and orders. */
  deleteDate?: string | null;
  userDeletedBy?: User | null;
  userRefOwner: string;
  userOwner?: User | null;
  userRefCreator?: string | null;
  userCreator?: User | null;
  attendees?: BookingAttendee[] | null;
  paymentType?: PaymentType;
  paymentCategory?: PaymentCategory;
  billItem?: BookedBillItem | null;
  transaction?: Transaction | null;
  refundThreshold?: RefundThreshold;
  purchaseStatus?: 'BOOKING_PURCHASE_IN_PROCESS' | (string & {}) | null;
  isCheckInRequired?: boolean;
  isCheckedIn?: boolean;
  /** Made in a connected calendar, and managed only there. */
  isGCalImported?: boolean;
  gcalEventLink?: string | null;
};

/** An invited person: removed by this entry's `id`, not by the user's. */
export type BookingAttendee = { id: string; user?: User | null };

export type BookedBillItem = Pick<BillItem, 'id' | 'grossAmount' | 'currencyCode' | 'createDate'> & {
  company?: { title?: string | null } | null;
  refundable?: boolean;
};

export type BookingRefund = {
  credits?: number | null;
  money?: number | null;
  currencyCode?: string | null;
  dayPasses?: number | null;
};

/** A booking's price with other times or another quantity. */
export type NewBookingPrice = {
  money?: { grossAmount: number; currencyCode: string } | null;
  credits?: { amount: number } | null;
  dayPasses?: { amount: number } | null;
};
