import type { Discount } from './checkout.ts';
import type { PaymentType, Transaction } from './payments.ts';
import type { Purchased } from './transactions.ts';
import type { User } from './users.ts';

export type InvoiceStatus = 'draft' | 'issued' | 'paid' | 'voided';

export type Bill = {
  id: string;
  title: string;
  status?: InvoiceStatus;
  amount: number;
  currencyCode: string;
  altAmount?: number | null;
  /** Set when invoiced in another currency than the location's. */
  altCurrencyCode?: string | null;
  appliedBalance?: number | null;
  createDate?: string;
  /** The issue date; missing for drafts and upcoming invoices. */
  finalizeDate?: string | null;
  dueDate?: string | null;
  voidDate?: string | null;
  /** The issue date of an upcoming invoice. */
  autoCreateDate?: string | null;
  timezoneId?: string;
  pdfUrl?: string | null;
  organizationRef: string;
  companyRef?: string | null;
  membershipRef?: string | null;
  /** Charged when the invoice is issued. */
  paymentMethod?: { label?: string | null } | null;
  paymentType?: PaymentType | null;
  autoChargeFailed?: boolean;
  /** Set once a payment was started. */
  transaction?: Transaction | null;
};

/** `BOOKING_PAYMENT_INVOICE` is a room booking. */
export type BillItemType =
  | 'BILL_ITEM_TYPE_CREDITS'
  | 'BILL_ITEM_TYPE_CUSTOM'
  | 'BILL_ITEM_TYPE_DESK_BOOKING'
  | 'BOOKING_PAYMENT_INVOICE'
  | 'BILL_ITEM_TYPE_EVENT_USER'
  | 'BILL_ITEM_TYPE_PLAN'
  | 'BILL_ITEM_TYPE_SERVICE_APPLICATION';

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
  plan?: { title?: string | null; startDate: string; endDate: string } | null;
  /** Missing until the item is on an invoice. */
  billRef?: string | null;
  /** The subscription whose next invoice will have the item. */
  subscriptionRef?: string | null;
  membershipRef?: string | null;
  companyRef?: string | null;
  organizationRef: string;
};

export type AltCurrency = { currencyCode: string; exchangeRate: number };
