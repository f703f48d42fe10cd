import type { BillItem } from './invoices.ts';
import type { PaymentCategory, PaymentType, RefundThreshold, Transaction } from './payments.ts';
import type { ResourceSummary } from './resources.ts';
import type { User } from './users.ts';

/** A reservation of a resource of any type. */
export type Booking = {
  id: string;
  organizationRef: string;
  resourceRef: string;
  resource?: ResourceSummary | null;
  /** For rooms. */
  title?: string | null;
  /** The booker's note. */
  memo?: string | null;
  startDate: string;
  endDate: string;
  /** Seats, items or parking spaces; none for rooms. */
  quantity?: number | null;
  createDate?: string;
  /** Set once canceled, as in tickets and orders. */
  deleteDate?: string | null;
  userDeletedBy?: User | null;
  /** The booking's owner. */
  userRefOwner: string;
  userOwner?: User | null;
  /** Booked this on the owner's behalf. */
  userRefCreator?: string | null;
  userCreator?: User | null;
  attendees?: BookingAttendee[] | null;
  paymentType?: PaymentType;
  paymentCategory?: PaymentCategory;
  /** Set when charged to an invoice. */
  billItem?: BookedBillItem | null;
  transaction?: Transaction | null;
  refundThreshold?: RefundThreshold;
  /** The app checks only this status: a payment in progress. */
  purchaseStatus?: 'BOOKING_PURCHASE_IN_PROCESS' | (string & {}) | null;
  isCheckInRequired?: boolean;
  isCheckedIn?: boolean;
  /** Made in a connected calendar, and managed only there. */
  isGCalImported?: boolean;
  gcalEventLink?: string | null;
};

/** An invited person: removed by this entry's `id`, not by the user's. */
export type BookingAttendee = { id: string; user?: User | null };

/** The invoice item nested in a booking. */
export type BookedBillItem = Pick<BillItem, 'id' | 'grossAmount' | 'currencyCode' | 'createDate'> & {
  /** The company that is charged; none for the member's own invoice. */
  company?: { title?: string | null } | null;
  refundable?: boolean;
};

/** The refund of a cancellation. */
export type BookingRefund = {
  credits?: number | null;
  money?: number | null;
  /** For `money`. */
  currencyCode?: string | null;
  dayPasses?: number | null;
};

/** A booking's price with other times or another quantity. */
export type NewBookingPrice = {
  money?: { grossAmount: number; currencyCode: string } | null;
  credits?: { amount: number } | null;
  dayPasses?: { amount: number } | null;
};
