import type { Transaction } from './payments.ts';
import type { ResourceSummary } from './resources.ts';

/** How often a plan is billed. */
export type PlanPeriod = 'day' | 'week' | 'month' | 'threeMonths' | 'sixMonths' | 'year';

/** The same, as subscriptions name it. */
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
  /** In money of the location. */
  price?: number | null;
  /** Each period brings these anew. */
  credits?: number | null;
  dayPasses?: number | null;
  /** How many periods one commits to; only above 1 is it a commitment. */
  commitmentCycles?: number | null;
  customTax?: CustomTax | null;
  discounts?: PlanDiscounts | null;
  /** Whether members get it in the app: by buying, or by asking for it. */
  selfSignup?: { enabled?: boolean; type?: 'immediate' | 'request' | (string & {}) } | null;
  createDate?: string;
};

/** What a plan makes cheaper, in percent: 12.5 is 12.5 %. */
export type PlanDiscounts = Partial<
  Record<'rooms' | 'desks' | 'events' | 'shop' | 'creditPackages', number | null>
>;

/** A tax rate in place of the location's own, in percent. */
export type CustomTax = { enabled?: boolean; rate?: number | null };

/** What a member or a company holds by a plan. */
export type Subscription = {
  id: string;
  startDate: string;
  /** Without one it goes on. */
  endDate?: string | null;
  timezoneId?: string;
  period: SubscriptionPeriod;
  /** The running period. */
  currentInterval?: { startDate: string; endDate: string } | null;
  /** There when another period follows. */
  nextInterval?: object | null;
  /** Of one period, in money of the location. */
  price?: number | null;
  credits?: number | null;
  dayPasses?: number | null;
  items?: SubscriptionItem[] | null;
  discounts?: PlanDiscounts | null;
  assignments?: SubscriptionAssignment[] | null;
  /** What a company may have charged to its invoice. */
  payWithInvoice?: Partial<Record<InvoicePurpose, boolean>> | null;
  /** Only in the answer to a purchase. */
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
  /** Of an item that belongs to no plan. */
  title?: string | null;
  plan?: { title?: string | null } | null;
  quantity?: number | null;
  /** Of one, for one period. */
  price?: number | null;
  customTax?: CustomTax | null;
  commitmentEndDate?: string | null;
  createDate?: string;
};

/** A resource, or some places of it, that a subscription holds. */
export type SubscriptionAssignment = {
  id: string;
  entire?: boolean;
  quantity?: number | null;
  resource?: ResourceSummary | null;
};

/** A purchase whose payment was begun and not completed. */
export type SubscriptionPending = { id: string; paymentRequest?: { url?: string | null } | null };
