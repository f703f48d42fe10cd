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
  /** Of a room. */
  title?: string | null;
  /** The booker's note. */
  memo?: string | null;
  startDate: string;
  endDate: string;
  /** Seats, items or parking spaces; rooms are booked without. */
  quantity?: number | null;
  createDate?: string;
  /** There once it is canceled; the same in tickets and orders. */
  deleteDate?: string | null;
  userDeletedBy?: User | null;
  /** Whose booking it is. */
  userRefOwner: string;
  userOwner?: User | null;
  /** Who made it, on the owner's behalf. */
  userRefCreator?: string | null;
  userCreator?: User | null;
  attendees?: BookingAttendee[] | null;
  paymentType?: PaymentType;
  paymentCategory?: PaymentCategory;
  /** There when it is charged to an invoice. */
  billItem?: BookedBillItem | null;
  transaction?: Transaction | null;
  refundThreshold?: RefundThreshold;
  /** Only this status is ever tested: a payment is under way. */
  purchaseStatus?: 'BOOKING_PURCHASE_IN_PROCESS' | (string & {}) | null;
  isCheckInRequired?: boolean;
  isCheckedIn?: boolean;
  /** Made in a connected calendar, and managed only there. */
  isGCalImported?: boolean;
  gcalEventLink?: string | null;
};

/** An entry in the list of invited people: it is removed by its own id, not by the user's. */
export type BookingAttendee = { id: string; user?: User | null };

/** The invoice item as a booking carries it. */
export type BookedBillItem = Pick<BillItem, 'id' | 'grossAmount' | 'currencyCode' | 'createDate'> & {
  /** The company that is charged; none for the member's own invoice. */
  company?: { title?: string | null } | null;
  refundable?: boolean;
};

/** What a cancellation gave back. */
export type BookingRefund = {
  credits?: number | null;
  money?: number | null;
  /** Of the money. */
  currencyCode?: string | null;
  dayPasses?: number | null;
};

/** What a booking would cost with other times or another quantity. */
export type NewBookingPrice = {
  money?: { grossAmount: number; currencyCode: string } | null;
  credits?: { amount: number } | null;
  dayPasses?: { amount: number } | null;
};
