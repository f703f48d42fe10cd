import type { Booking } from './bookings.ts';
import type { Discount } from './checkout.ts';
import type { EventTicket } from './events.ts';
import type { Dispute, PaymentCategory, PaymentStatus, TransactionMoneyStatus } from './payments.ts';
import type { ShopOrder } from './shop.ts';
import type { User } from './users.ts';

/** What a transaction paid for, at most one of them. */
export type Purchased = {
  booking?: Partial<Booking> | null;
  eventUser?: Partial<EventTicket> | null;
  order?: Partial<ShopOrder> | null;
};

/** What a payment of the money history was for. */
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

/** A payment of the money history. */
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
  /** Only whether there is one is told. */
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
  /** "stripe" where the gateway began it. */
  initiator?: string | null;
  userCreator?: User | null;
};

/** What moved the credits of a member or a company. */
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

/** What moved the day passes of a member or a company. */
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
  /** Below zero for what is charged. */
  amount: number;
  date: string;
  /** When it is charged with a later period of the subscription. */
  scheduleDate?: string | null;
  timezoneId?: string;
  /** An administrator's note. */
  description?: string | null;
  /** Set where they are the company's. */
  companyRef?: string | null;
  company?: { title?: string | null } | null;
  discounts?: Discount[] | null;
  userCreatedBy?: User | null;
  initiator?: string | object | null;
};

/** A number of credits that a location sells. */
export type CreditOption = {
  id: string;
  amount: number;
  /** In money of the location. */
  priceDiscounted: number;
  description?: string | null;
  createDate?: string;
};
