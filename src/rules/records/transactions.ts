import type { Booking } from './bookings.ts';
import type { Discount } from './checkout.ts';
import type { EventTicket } from './events.ts';
import type { Dispute, PaymentCategory, PaymentStatus, TransactionMoneyStatus } from './payments.ts';
import type { ShopOrder } from './shop.ts';
import type { User } from './users.ts';

export type Purchased = {
  booking?: Partial<Booking> | null;
  eventUser?: Partial<EventTicket> | null;
  order?: Partial<ShopOrder> | null;
};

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

export type TransactionMoney = Purchased & {
  id: string;
  type: TransactionType;
  status?: TransactionMoneyStatus;
  amount: number;
  currency: string;
  date: string;
  dispute?: Dispute | null;
  refunds?: MoneyRefund[] | null;
  paymentCategory?: PaymentCategory;
  paymentMethodLabel?: string | null;
  receiptPdfUrl?: string | null;
  errorDescription?: string | null;
  discounts?: Discount[] | null;
  userCreatedBy?: User | null;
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
  initiator?: string | null;
  userCreator?: User | null;
};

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
  scheduleDate?: string | null;
  timezoneId?: string;
  description?: string | null;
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
  /** In the location's currency. */
  priceDiscounted: number;
  description?: string | null;
  createDate?: string;
};
