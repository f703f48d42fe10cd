/** A way to pay. The values after "external" are payment gateways. */
export type PaymentType =
  | 'PAYMENT_TYPE_FREE'
  | 'PAYMENT_TYPE_CHARGE_CARD'
  | 'PAYMENT_TYPE_USER_BILL'
  | 'PAYMENT_TYPE_CREDITS_COMPANY'
  | 'PAYMENT_TYPE_CREDITS_PERSONAL'
  | 'PAYMENT_TYPE_DAY_PASSES_COMPANY'
  | 'PAYMENT_TYPE_DAY_PASSES_PERSONAL'
  | 'PAYMENT_TYPE_EXTERNAL'
  | 'PAYMENT_TYPE_FONDY'
  | 'PAYMENT_TYPE_KAKAOPAY'
  | 'PAYMENT_TYPE_MERCADOPAGO'
  | 'PAYMENT_TYPE_PAYBOX'
  | 'PAYMENT_TYPE_PAYPAL'
  | 'PAYMENT_TYPE_PAYSTACK'
  | 'PAYMENT_TYPE_PLATA'
  | 'PAYMENT_TYPE_STRIPE'
  | 'PAYMENT_TYPE_TAP'
  | 'PAYMENT_TYPE_WAYFORPAY';

export type PaymentCategory = 'free' | 'credits' | 'dayPasses' | 'invoice' | 'external' | 'paymentGateway';

/** The refund deadline of a booking or ticket, as time before its start. */
export type RefundThreshold =
  | 'noRefund'
  | 'zeroMinutes'
  | 'fifteenMinutes'
  | 'thirtyMinutes'
  | 'oneHour'
  | 'twoHours'
  | 'fourHours'
  | 'sixHours'
  | 'twelveHours'
  | 'oneDay'
  | 'twoDays'
  | 'oneWeek'
  | 'twoWeeks'
  | 'fourWeeks';

/** A payment's status in older records (bookings, invoices, money history). */
export type TransactionMoneyStatus = 'APPROVED' | 'CANCELED' | 'FAILED' | 'PENDING' | 'PROCESSING';

/** New payment status (tickets, orders, credits, day passes). */
export type PaymentStatus = 'succeeded' | 'canceled' | 'failed' | 'pending' | 'processing';

/** Set when the member disputes a payment with the bank. */
export type Dispute = { createDate?: string };

/** The payment of a booking, invoice or subscription: by money, credits or day passes. */
export type Transaction = {
  money?: {
    /** Its id in the money history. */
    id?: string;
    amount: number;
    currencyCode: string;
    status?: TransactionMoneyStatus;
    dispute?: Dispute | null;
    paymentCategory?: PaymentCategory;
    /** The gateway's name for the card or account. */
    paymentMethodLabel?: string | null;
    /** While the payment can still be completed on the gateway's page. */
    payment?: { url?: string | null; requestId?: string | null } | null;
    receiptPdfUrl?: string | null;
    createDate?: string;
  } | null;
  credits?:
    | (BalancePart & {
        /** Its id in the credits history. */
        id?: string;
        company?: {
          title?: string | null;
          organization?: { title?: string | null } | null;
        } | null;
        membership?: { organization?: { title?: string | null } | null } | null;
      })
    | null;
  dayPasses?: (BalancePart & { company?: { title?: string | null } | null }) | null;
  /** Money only. */
  refunds?: { amount: number }[] | null;
  /** Canceling now may give a refund. */
  refundable?: boolean;
};

type BalancePart = {
  /** Negative for charges. */
  amount: number;
  status?: PaymentStatus;
  /** Set when charged with a later subscription period. */
  scheduleDate?: string | null;
  timezoneId?: string;
  createDate?: string;
};

export type PriceType = 'money' | 'credits' | 'dayPasses';

/** A payment's price: the field named by `type` is set. */
export type Price = {
  type: PriceType;
  money?: { grossAmount: number; currencyCode: string } | null;
  credits?: { expiringAmount?: number; permanentAmount?: number } | null;
  dayPasses?: { totalAmount: number } | null;
};

/** The payment of an event ticket or shop order. */
export type Payment = {
  method?: PaymentMade | null;
  price?: Price | null;
  status?: PaymentStatus;
  dispute?: Dispute | null;
  /** While the payment can still be completed on the gateway's page. */
  request?: { id?: string; url?: string | null; amount?: number; currencyCode?: string } | null;
  /** Canceling now may give a refund. */
  refundable?: boolean;
  /** Credits and day passes refunded by a cancellation. */
  refund?: { credits?: { amountTotal: number } | null; dayPasses?: number | null } | null;
  /** The oldest first. */
  refunds?: { money?: { grossAmount: number; currencyCode: string }[] | null } | null;
  createDate?: string;
  /** Found in the history for `price.type`. */
  transactionRef?: string | null;
  invoiceItemRef?: string | null;
  receiptPdfUrl?: string | null;
};

/** How a payment was made: the field named by `type` is set. Other types were free. */
type PaymentMade = {
  type?: 'invoice' | 'credits' | 'dayPasses' | 'external' | 'paymentGateway' | (string & {});
  invoice?: { customer?: Customer | null } | null;
  credits?: { customer?: Customer | null } | null;
  dayPasses?: { customer?: Customer | null } | null;
  paymentGateway?: { label?: string | null } | null;
};

/** The payer: a company or the member. */
type Customer = { type?: 'company' | (string & {}); title?: string | null };
