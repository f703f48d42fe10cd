import type { Discount } from './checkout.ts';
import type { PaymentType, Transaction } from './payments.ts';
import type { Purchased } from './transactions.ts';
import type { User } from './users.ts';

export type InvoiceStatus = 'draft' | 'issued' | 'paid' | 'voided';

/** An invoice of a location to a member or a company. */
export type Bill = {
  id: string;
  title: string;
  status?: InvoiceStatus;
  amount: number;
  currencyCode: string;
  altAmount?: number | null;
  /** There when the invoice is issued in another currency than the location's. */
  altCurrencyCode?: string | null;
  /** The part of a balance that was set off against the invoice. */
  appliedBalance?: number | null;
  createDate?: string;
  /** When it was issued; not there yet for drafts and upcoming invoices. */
  finalizeDate?: string | null;
  dueDate?: string | null;
  voidDate?: string | null;
  /** When an upcoming invoice will be issued. */
  autoCreateDate?: string | null;
  timezoneId?: string;
  pdfUrl?: string | null;
  organizationRef: string;
  /** Set when it is for the company to pay. */
  companyRef?: string | null;
  /** Set when it is for the member to pay. */
  membershipRef?: string | null;
  /** What will be charged when the invoice is issued. */
  paymentMethod?: { label?: string | null } | null;
  paymentType?: PaymentType | null;
  autoChargeFailed?: boolean;
  /** There once a payment was begun. */
  transaction?: Transaction | null;
};

/** What an invoice item charges for. Bookings of rooms have an older name. */
export type BillItemType =
  | 'BILL_ITEM_TYPE_CREDITS'
  | 'BILL_ITEM_TYPE_CUSTOM'
  | 'BILL_ITEM_TYPE_DESK_BOOKING'
  | 'BOOKING_PAYMENT_INVOICE'
  | 'BILL_ITEM_TYPE_EVENT_USER'
  | 'BILL_ITEM_TYPE_PLAN'
  | 'BILL_ITEM_TYPE_SERVICE_APPLICATION';

/** One item of an invoice. Amounts include the tax. */
export type BillItem = Purchased & {
  id: string;
  type: BillItemType;
  title?: string | null;
  quantity?: number | null;
  grossAmount: number;
  currencyCode: string;
  taxAmount?: number | null;
  altGrossAmount?: number | null;
  altTaxAmount?: number | null;
  altCurrencyCode?: string | null;
  createDate?: string;
  discounts?: Discount[] | null;
  userCreatedBy?: User | null;
  creditOption?: { amount: number } | null;
  custom?: { title?: string | null; unitAmount: number; quantity: number } | null;
  /** The period of a plan. */
  plan?: { title?: string | null; startDate: string; endDate: string } | null;
  /** Not there while the item waits for its invoice. */
  billRef?: string | null;
  /** Whose upcoming invoice will hold the item. */
  subscriptionRef?: string | null;
  membershipRef?: string | null;
  companyRef?: string | null;
  organizationRef: string;
};

/** The currency in which a member or a company is invoiced, when it is not the location's. */
export type AltCurrency = { currencyCode: string; exchangeRate: number };
