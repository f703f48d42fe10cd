import type { Transaction } from './payments.ts';
import type { ResourceSummary } from './resources.ts';

/** How often a plan is billed. */
export type PlanPeriod = 'day' | 'week' | 'month' | 'threeMonths' | 'sixMonths' | 'year';

/** `PlanPeriod` in subscriptions. */
export type SubscriptionPeriod = 'DAY' | 'WEEK' | 'MONTH' | 'THREE_MONTHS' | 'SIX_MONTHS' | 'YEAR';

/** A membership that a location sells, by the period. */
export type Plan = {
  id: string;
  title?: string | null;
  /** Markdown. */
  description?: string | null;
  /** The language of the description. */
  locale?: string | null;
  period: PlanPeriod;
  /** In the local currency. */
  price?: number | null;
  /** Granted anew each period. */
  credits?: number | null;
  dayPasses?: number | null;
  /** The minimum number of periods; 1 is no commitment. */
  commitmentCycles?: number | null;
  customTax?: CustomTax | null;
  discounts?: PlanDiscounts | null;
  /** Whether members can get it in the app, by buying or requesting it. */
  selfSignup?: { enabled?: boolean; type?: 'immediate' | 'request' | (string & {}) } | null;
  createDate?: string;
};

/** A plan's discounts, in percent: 12.5 is 12.5 %. */
export type PlanDiscounts = Partial<
  Record<'rooms' | 'desks' | 'events' | 'shop' | 'creditPackages', number | null>
>;

/** A tax rate in place of the location's own, in percent. */
export type CustomTax = { enabled?: boolean; rate?: number | null };

/** The plans that a member or company has. */
export type Subscription = {
  id: string;
  startDate: string;
  /** None if it never ends. */
  endDate?: string | null;
  timezoneId?: string;
  period: SubscriptionPeriod;
  /** The running period. */
  currentInterval?: { startDate: string; endDate: string } | null;
  /** Set when another period follows. */
  nextInterval?: object | null;
  /** For one period, in the local currency. */
  price?: number | null;
  credits?: number | null;
  dayPasses?: number | null;
  items?: SubscriptionItem[] | null;
  discounts?: PlanDiscounts | null;
  assignments?: SubscriptionAssignment[] | null;
  /** Purchases that can go on a company's invoice. */
  payWithInvoice?: Partial<Record<InvoicePurpose, boolean>> | null;
  /** Only in a purchase's response. */
  transaction?: Transaction | null;
};

export type InvoicePurpose =
  | 'rooms'
  | 'desks'
  | 'equipment'
  | 'parking'
  | 'events'
  | 'shop'
  | 'creditPackages';

export type SubscriptionItem = {
  id: string;
  /** For items without a plan. */
  title?: string | null;
  plan?: { title?: string | null } | null;
  quantity?: number | null;
  /** For one, per period. */
  price?: number | null;
  customTax?: CustomTax | null;
  commitmentEndDate?: string | null;
  createDate?: string;
};

/** A resource, or some of its places, rented by a subscription. */
export type SubscriptionAssignment = {
  id: string;
  entire?: boolean;
  quantity?: number | null;
  resource?: ResourceSummary | null;
};

/** A purchase whose payment was started, not completed. */
export type SubscriptionPending = { id: string; paymentRequest?: { url?: string | null } | null };
