import type { PaymentCategory, PaymentType } from './payments.ts';

export type CheckoutQuote<QuotedPrice> = {
  paymentMethods?: PaymentMethod[] | null;
  price?: QuotedPrice | null;
  coupon?: Coupon | null;
  /** The promo code that was sent, if it was accepted. */
  promocode?: { code: string } | null;
  subscriptionDiscount?: Partial<Record<'money' | 'credits', { percentOff?: number | null } | null>> | null;
};

type Taxed = {
  currencyCode: string;
  /** In percent. */
  taxRate?: number | null;
  taxIsInclusive?: boolean;
};

/** `amount` is for the whole booking; `flatAmount` and `unitAmount` are those of its `PriceTier`. */
export type BookingPrice = {
  money?: (Taxed & { amount: number; grossAmount: number; flatAmount: number; unitAmount: number }) | null;
  credits?: { amount: number; flatAmount: number; unitAmount: number } | null;
  dayPasses?: { amount: number } | null;
};

export type ItemPrice = {
  money?: (Taxed & { enabled?: boolean; grossAmount: number; unitAmount: number }) | null;
  credits?: { enabled?: boolean; amount: number; unitAmount: number } | null;
};

type PlanPrice = Taxed & { moneyAmount: number; moneyGrossAmount: number };

export type PlanQuote = CheckoutQuote<PlanPrice> & {
  /** The rest of the current period, paid now. */
  proratedInterval?: { moneyGrossAmount: number } | null;
  nextInterval?: { startDate: string } | null;
};

export type InvoiceQuote = CheckoutQuote<Pick<PlanPrice, 'moneyGrossAmount' | 'currencyCode'>>;

export type PaymentMethod = {
  id: string;
  type: PaymentType;
  category?: PaymentCategory;
  label?: string | null;
  description?: string | null;
  isSaved?: boolean;
  /** The gateway saves it on use. */
  isSavable?: boolean;
  isDefault?: boolean;
  balance?: number | null;
  /** Another location's credits that can be spent here. */
  balanceInBranch?: number | null;
  /** Usable part of `balance`, in %. */
  quotePercent?: number | null;
  /** Set if a booking would be charged later, when the subscription renews the balance. */
  scheduleDate?: string | null;
  timezoneId?: string | null;
  /** The paying membership or company. */
  customerId?: string | null;
  gateway?: string | null;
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
  type?: CouponType | null;
  amountOff?: number | null;
  currencyCode?: string | null;
  percentOff?: number | null;
  duration?: 'forever' | 'once' | (string & {}) | null;
  durationInMonths?: number | string | null;
  enabledForCredits?: boolean;
};

export type Discount = { promocode?: { code: string } | null; coupon?: Coupon | null };
