/** How something is paid. Those after "external" are payment gateways. */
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

/** How long before its start a booking or ticket can still be canceled with a refund. */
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

/** How far a payment is, in the older records (bookings, invoices, the money history). */
export type TransactionMoneyStatus = 'APPROVED' | 'CANCELED' | 'FAILED' | 'PENDING' | 'PROCESSING';

/** The same in the newer ones (tickets, orders, credits, day passes). */
export type PaymentStatus = 'succeeded' | 'canceled' | 'failed' | 'pending' | 'processing';

/** There when the member disputes a payment with the bank. */
export type Dispute = { createDate?: string };

/** A payment as bookings, invoices and subscriptions carry it: by money, credits or day passes. */
export type Transaction = {
  money?: {
    /** Of the transaction in the money history. */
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
        /** Of the transaction in the credits history. */
        id?: string;
        company?: {
          title?: string | null;
          organization?: { title?: string | null } | null;
        } | null;
        membership?: { organization?: { title?: string | null } | null } | null;
      })
    | null;
  dayPasses?: (BalancePart & { company?: { title?: string | null } | null }) | null;
  /** Of the money. */
  refunds?: { amount: number }[] | null;
  /** Canceling now may give something back. */
  refundable?: boolean;
};

type BalancePart = {
  /** Below zero for what is charged. */
  amount: number;
  status?: PaymentStatus;
  /** When it is charged with a later period of the subscription. */
  scheduleDate?: string | null;
  timezoneId?: string;
  createDate?: string;
};

export type PriceType = 'money' | 'credits' | 'dayPasses';

/** The price of a payment: the part that `type` names is there. */
export type Price = {
  type: PriceType;
  money?: { grossAmount: number; currencyCode: string } | null;
  credits?: { expiringAmount?: number; permanentAmount?: number } | null;
  dayPasses?: { totalAmount: number } | null;
};

/** A payment as event tickets and shop orders carry it. */
export type Payment = {
  method?: PaymentMade | null;
  price?: Price | null;
  status?: PaymentStatus;
  dispute?: Dispute | null;
  /** While the payment can still be completed on the gateway's page. */
  request?: { id?: string; url?: string | null; amount?: number; currencyCode?: string } | null;
  /** Canceling now may give something back. */
  refundable?: boolean;
  /** What a cancellation gave back of credits and day passes. */
  refund?: { credits?: { amountTotal: number } | null; dayPasses?: number | null } | null;
  /** The oldest first. */
  refunds?: { money?: { grossAmount: number; currencyCode: string }[] | null } | null;
  createDate?: string;
  /** In the history that the type of the price names. */
  transactionRef?: string | null;
  invoiceItemRef?: string | null;
  receiptPdfUrl?: string | null;
};

/** How a payment was made: the part that `type` names is there. Other types were free. */
type PaymentMade = {
  type?: 'invoice' | 'credits' | 'dayPasses' | 'external' | 'paymentGateway' | (string & {});
  invoice?: { customer?: Customer | null } | null;
  credits?: { customer?: Customer | null } | null;
  dayPasses?: { customer?: Customer | null } | null;
  paymentGateway?: { label?: string | null } | null;
};

/** Who paid: a company, or the member. */
type Customer = { type?: 'company' | (string & {}); title?: string | null };
