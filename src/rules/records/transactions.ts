import type { Booking } from './bookings.ts';
import type { Discount } from './checkout.ts';
import type { EventTicket } from './events.ts';
import type { Dispute, PaymentCategory, PaymentStatus, TransactionMoneyStatus } from './payments.ts';
import type { ShopOrder } from './shop.ts';
import type { User } from './users.ts';

/** A transaction's purchase: at most one is set. */
export type Purchased = {
  booking?: Partial<Booking> | null;
  eventUser?: Partial<EventTicket> | null;
  order?: Partial<ShopOrder> | null;
};

/** A payment's purpose in the money history. */
export type TransactionType =
  | 'BOOKING_PAYMENT_CARD'
  | 'BOOKING_PAYMENT_CASH'
  | 'INVOICE_PAYMENT_BANK_TRANSFER'
  | 'INVOICE_PAYMENT_CARD'
  | 'TRANSACTION_MONEY_TYPE_CREDITS_PURCHASE_CARD'
  | 'TRANSACTION_MONEY_TYPE_DESK_BOOKING_CARD'
  | 'TRANSACTION_MONEY_TYPE_DESK_BOOKING_EXTERNAL'
  | 'TRANSACTION_MONEY_TYPE_EVENT_USER_CARD'
  | 'TRANSACTION_MONEY_TYPE_PLAN_PURCHASE_CARD'
  | 'TRANSACTION_MONEY_TYPE_SERVICE_APPLICATION_CARD'
  | 'custom';

/** A payment in the money history. */
export type TransactionMoney = Purchased & {
  id: string;
  type: TransactionType;
  status?: TransactionMoneyStatus;
  amount: number;
  /** What other records call `currencyCode`. */
  currency: string;
  date: string;
  dispute?: Dispute | null;
  refunds?: MoneyRefund[] | null;
  paymentCategory?: PaymentCategory;
  /** The gateway's name for the card or account. */
  paymentMethodLabel?: string | null;
  receiptPdfUrl?: string | null;
  /** Why the gateway refused the payment. */
  errorDescription?: string | null;
  discounts?: Discount[] | null;
  userCreatedBy?: User | null;
  /** Only its presence is shown. */
  initiator?: string | object | null;
  invoice?: { title?: string | null } | null;
  creditOption?: { amount: number } | null;
  plan?: { title?: string | null } | null;
  customItem?: { description?: string | null } | null;
};

export type MoneyRefund = {
  amount: number;
  currencyCode: string;
  createDate?: string;
  /** "stripe" if the gateway started it. */
  initiator?: string | null;
  userCreator?: User | null;
};

/** The reason for a change of credits. */
export type TransactionCreditsType =
  | 'TRANSACTION_CREDITS_TYPE_BOOKING'
  | 'TRANSACTION_CREDITS_TYPE_DESK_BOOKING'
  | 'TRANSACTION_CREDITS_TYPE_BOOKING_REFUND'
  | 'TRANSACTION_CREDITS_TYPE_DESK_BOOKING_REFUND'
  | 'TRANSACTION_CREDITS_TYPE_CHARGE_ADMIN_EXPIRING'
  | 'TRANSACTION_CREDITS_TYPE_CHARGE_ADMIN_PERMANENT'
  | 'TRANSACTION_CREDITS_TYPE_TRANSFER_ADMIN_EXPIRING'
  | 'TRANSACTION_CREDITS_TYPE_TRANSFER_ADMIN_PERMANENT'
  | 'TRANSACTION_CREDITS_TYPE_EVENT_USER'
  | 'TRANSACTION_CREDITS_TYPE_EVENT_USER_REFUND'
  | 'TRANSACTION_CREDITS_TYPE_SERVICE_APPLICATION'
  | 'TRANSACTION_CREDITS_TYPE_ORDER_REFUND'
  | 'TRANSACTION_CREDITS_TYPE_MONTHLY_SUBSCRIPTION_RENEWAL'
  | 'TRANSACTION_CREDITS_TYPE_MONTHLY_SUBSCRIPTION_EXPIRATION'
  | 'TRANSACTION_CREDITS_TYPE_PURCHASE_ALLOCATION';

/** The reason for a change of day passes. */
export type TransactionDayPassesType =
  | 'TRANSACTION_DAY_PASSES_TYPE_DESK_BOOKING'
  | 'TRANSACTION_DAY_PASSES_TYPE_DESK_BOOKING_REFUND'
  | 'TRANSACTION_DAY_PASSES_TYPE_CHARGE_ADMIN_EXPIRING'
  | 'TRANSACTION_DAY_PASSES_TYPE_TRANSFER_ADMIN_EXPIRING'
  | 'TRANSACTION_DAY_PASSES_TYPE_MONTHLY_SUBSCRIPTION_RENEWAL'
  | 'TRANSACTION_DAY_PASSES_TYPE_MONTHLY_SUBSCRIPTION_EXPIRATION';

export type TransactionCredits = BalanceTransaction & { type: TransactionCreditsType };

export type TransactionDayPasses = BalanceTransaction & { type: TransactionDayPassesType };

type BalanceTransaction = Purchased & {
  id: string;
  status?: PaymentStatus;
  /** Negative for charges. */
  amount: number;
  date: string;
  /** Set when charged with a later subscription period. */
  scheduleDate?: string | null;
  timezoneId?: string;
  /** An administrator's note. */
  description?: string | null;
  /** Set for the company's balance. */
  companyRef?: string | null;
  company?: { title?: string | null } | null;
  discounts?: Discount[] | null;
  userCreatedBy?: User | null;
  initiator?: string | object | null;
};

/** A credit package that a location sells. */
export type CreditOption = {
  id: string;
  amount: number;
  /** In the local currency. */
  priceDiscounted: number;
  description?: string | null;
  createDate?: string;
};
