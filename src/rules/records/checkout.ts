import type { PaymentCategory, PaymentType } from './payments.ts';

/** A purchase's price and payment methods. `QuotedPrice` depends on what is bought. */
export type CheckoutQuote<QuotedPrice> = {
  paymentMethods?: PaymentMethod[] | null;
  price?: QuotedPrice | null;
  /** From an accepted promo code. */
  coupon?: Coupon | null;
  /** The promo code that was sent, if it was accepted. */
  promocode?: { code: string } | null;
  /** In percent: 15 is 15 %. */
  subscriptionDiscount?: Partial<Record<'money' | 'credits', { percentOff?: number | null } | null>> | null;
};

/** A price's tax; none without `taxRate`. */
type Taxed = {
  currencyCode: string;
  /** In percent. */
  taxRate?: number | null;
  taxIsInclusive?: boolean;
};

/** Amounts are for the whole booking; `flatAmount` and `unitAmount` come from the applicable tier. */
export type BookingPrice = {
  money?: (Taxed & { amount: number; grossAmount: number; flatAmount: number; unitAmount: number }) | null;
  credits?: { amount: number; flatAmount: number; unitAmount: number } | null;
  dayPasses?: { amount: number } | null;
};

/** For event tickets, shop orders and credit packages; `unitAmount` is the price of one. */
export type ItemPrice = {
  money?: (Taxed & { enabled?: boolean; grossAmount: number; unitAmount: number }) | null;
  credits?: { enabled?: boolean; amount: number; unitAmount: number } | null;
};

/** One plan period's price. */
type PlanPrice = Taxed & { moneyAmount: number; moneyGrossAmount: number };

export type PlanQuote = CheckoutQuote<PlanPrice> & {
  /** The rest of the current period, paid now. */
  proratedInterval?: { moneyGrossAmount: number } | null;
  /** The first whole period. */
  nextInterval?: { startDate: string } | null;
};

export type InvoiceQuote = CheckoutQuote<Pick<PlanPrice, 'moneyGrossAmount' | 'currencyCode'>>;

/** One way to pay for a purchase. */
export type PaymentMethod = {
  /** Unique in the list. */
  id: string;
  type: PaymentType;
  category?: PaymentCategory;
  /** For saved methods. */
  label?: string | null;
  description?: string | null;
  /** Paid without the gateway's page. */
  isSaved?: boolean;
  /** The gateway saves it on use. */
  isSavable?: boolean;
  isDefault?: boolean;
  /** Credits or day passes. */
  balance?: number | null;
  /** Another location's credits that can be spent here. */
  balanceInBranch?: number | null;
  /** Usable part of `balance`, in %. */
  quotePercent?: number | null;
  /** Date of a later charge. */
  scheduleDate?: string | null;
  timezoneId?: string | null;
  customerId?: string | null;
  /** The gateway's kind. */
  gateway?: string | null;
  /** Owner of the credits or day passes. */
  membershipRefOwner?: string | null;
  companyTitle?: string | null;
  organizationRef?: string | null;
  organizationTitle?: string | null;
  isCreditsPurchaseAvailable?: boolean;
  isCreditsPurchaseAvailableByCompanyManager?: boolean;
};

export type CouponType =
  | 'creditPackages'
  | 'desks'
  | 'equipment'
  | 'events'
  | 'products'
  | 'rooms'
  | 'subscriptionItems';

export type Coupon = {
  /** Kind of purchase. */
  type?: CouponType | null;
  amountOff?: number | null;
  /** Of `amountOff`. */
  currencyCode?: string | null;
  /** Replaces `amountOff`; 15 is 15 %. */
  percentOff?: number | null;
  /** Other values: see `durationInMonths`. */
  duration?: 'forever' | 'once' | (string & {}) | null;
  durationInMonths?: number | string | null;
  enabledForCredits?: boolean;
};

/** A discount that was given. */
export type Discount = { promocode?: { code: string } | null; coupon?: Coupon | null };
