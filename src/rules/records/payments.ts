/** `CHARGE_CARD` is the company's invoice, `USER_BILL` the member's own. */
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

/** The states of `PaymentStatus`, as older records write them: bookings, invoices, the money history. */
export type TransactionMoneyStatus = 'APPROVED' | 'CANCELED' | 'FAILED' | 'PENDING' | 'PROCESSING';

export type PaymentStatus = 'succeeded' | 'canceled' | 'failed' | 'pending' | 'processing';

export type Dispute = { createDate?: string };

/** The payment of a booking, invoice or subscription. */
export type Transaction = {
  money?: {
    id?: string;
    amount: number;
    currencyCode: string;
    status?: TransactionMoneyStatus;
    dispute?: Dispute | null;
    paymentCategory?: PaymentCategory;
    paymentMethodLabel?: string | null;
    /** Set while the payment can still be completed on the gateway's page. */
    payment?: { url?: string | null; requestId?: string | null } | null;
    receiptPdfUrl?: string | null;
    createDate?: string;
  } | null;
  credits?:
    | (BalancePart & {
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
  /** Set while the payment can still be completed on the gateway's page. */
  request?: { id?: string; url?: string | null; amount?: number; currencyCode?: string } | null;
  refundable?: boolean;
  /** Set once a cancellation was refunded; the amounts of money are in `refunds`. */
  refund?: { credits?: { amountTotal: number } | null; dayPasses?: number | null } | null;
  /** The oldest first. */
  refunds?: { money?: { grossAmount: number; currencyCode: string }[] | null } | null;
  createDate?: string;
  /** Its record in the history of money, credits or day passes, as `price.type` says. */
  transactionRef?: string | null;
  invoiceItemRef?: string | null;
  receiptPdfUrl?: string | null;
};

type PaymentMade = {
  type?: 'invoice' | 'credits' | 'dayPasses' | 'external' | 'paymentGateway' | (string & {});
  invoice?: { customer?: Customer | null } | null;
  credits?: { customer?: Customer | null } | null;
  dayPasses?: { customer?: Customer | null } | null;
  paymentGateway?: { label?: string | null } | null;
};

type Customer = { type?: 'company' | (string & {}); title?: string | null };
