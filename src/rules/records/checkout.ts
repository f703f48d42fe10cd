import type { PaymentCategory, PaymentType } from './payments.ts';

/** What a purchase costs, and how it can be paid. The price has the shape of what is bought. */
export type CheckoutQuote<QuotedPrice> = {
  paymentMethods?: PaymentMethod[] | null;
  price?: QuotedPrice | null;
  /** Of an accepted promo code. */
  coupon?: Coupon | null;
  /** The promo code that was sent, if it was accepted. */
  promocode?: { code: string } | null;
  /** In percent: 15 is 15 %. */
  subscriptionDiscount?: Partial<Record<'money' | 'credits', { percentOff?: number | null } | null>> | null;
};

/** The tax of a price: none without a rate. */
type Taxed = {
  currencyCode: string;
  /** In percent. */
  taxRate?: number | null;
  taxIsInclusive?: boolean;
};

/** The amounts are for the whole booking, `flatAmount` and `unitAmount` those of the tier that applies. */
export type BookingPrice = {
  money?: (Taxed & { amount: number; grossAmount: number; flatAmount: number; unitAmount: number }) | null;
  credits?: { amount: number; flatAmount: number; unitAmount: number } | null;
  dayPasses?: { amount: number } | null;
};

/** Of an event ticket, a shop order or a credit package; `unitAmount` is the price of one. */
export type ItemPrice = {
  money?: (Taxed & { enabled?: boolean; grossAmount: number; unitAmount: number }) | null;
  credits?: { enabled?: boolean; amount: number; unitAmount: number } | null;
};

/** Of one period of a plan. */
type PlanPrice = Taxed & { moneyAmount: number; moneyGrossAmount: number };

export type PlanQuote = CheckoutQuote<PlanPrice> & {
  /** What is left of the running period, paid now. */
  proratedInterval?: { moneyGrossAmount: number } | null;
  /** The first whole period. */
  nextInterval?: { startDate: string } | null;
};

export type InvoiceQuote = CheckoutQuote<Pick<PlanPrice, 'moneyGrossAmount' | 'currencyCode'>>;

/** One way to pay for a purchase. */
export type PaymentMethod = {
  /** Of a saved method, its own. */
  id: string;
  type: PaymentType;
  category?: PaymentCategory;
  /** Of a saved method. */
  label?: string | null;
  description?: string | null;
  /** Paid without the gateway's page. */
  isSaved?: boolean;
  /** The gateway saves it on use. */
  isSavable?: boolean;
  isDefault?: boolean;
  /** Credits or day passes. */
  balance?: number | null;
  /** What may be spent here of another location's credits. */
  balanceInBranch?: number | null;
  /** The same as a share, in percent. */
  quotePercent?: number | null;
  /** When it is charged later. */
  scheduleDate?: string | null;
  timezoneId?: string | null;
  customerId?: string | null;
  /** The gateway's kind. */
  gateway?: string | null;
  /** Whose credits or day passes they are. */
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
  /** What it makes cheaper. */
  type?: CouponType | null;
  amountOff?: number | null;
  /** Of `amountOff`. */
  currencyCode?: string | null;
  /** Where there is no amount; 15 is 15 %. */
  percentOff?: number | null;
  /** Others than these two end after some months. */
  duration?: 'forever' | 'once' | (string & {}) | null;
  durationInMonths?: number | string | null;
  enabledForCredits?: boolean;
};

/** A discount that was given. */
export type Discount = { promocode?: { code: string } | null; coupon?: Coupon | null };
