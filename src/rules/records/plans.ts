import type { Transaction } from './payments.ts';
import type { ResourceSummary } from './resources.ts';

export type PlanPeriod = 'day' | 'week' | 'month' | 'threeMonths' | 'sixMonths' | 'year';

export type SubscriptionPeriod = 'DAY' | 'WEEK' | 'MONTH' | 'THREE_MONTHS' | 'SIX_MONTHS' | 'YEAR';

export type Plan = {
  id: string;
  title?: string | null;
  /** Markdown. */
  description?: string | null;
  locale?: string | null;
  period: PlanPeriod;
  /** In the location's currency. */
  price?: number | null;
  credits?: number | null;
  dayPasses?: number | null;
  /** The minimum number of periods; 1 is no commitment. */
  commitmentCycles?: number | null;
  customTax?: CustomTax | null;
  discounts?: PlanDiscounts | null;
  selfSignup?: { enabled?: boolean; type?: 'immediate' | 'request' | (string & {}) } | null;
  createDate?: string;
};

/** In percent. */
export type PlanDiscounts = Partial<
  Record<'rooms' | 'desks' | 'events' | 'shop' | 'creditPackages', number | null>
>;

/** Replaces the location's tax rate; in percent. */
export type CustomTax = { enabled?: boolean; rate?: number | null };

export type Subscription = {
  id: string;
  startDate: string;
  endDate?: string | null;
  timezoneId?: string;
  period: SubscriptionPeriod;
  currentInterval?: { startDate: string; endDate: string } | null;
  /** Set when another period follows. */
  nextInterval?: object | null;
  /** For one period, in the location's currency. */
  price?: number | null;
  credits?: number | null;
  dayPasses?: number | null;
  items?: SubscriptionItem[] | null;
  discounts?: PlanDiscounts | null;
  assignments?: SubscriptionAssignment[] | null;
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
  title?: string | null;
  plan?: { title?: string | null } | null;
  quantity?: number | null;
  /** For a quantity of 1, per period. */
  price?: number | null;
  customTax?: CustomTax | null;
  commitmentEndDate?: string | null;
  createDate?: string;
};

export type SubscriptionAssignment = {
  id: string;
  entire?: boolean;
  quantity?: number | null;
  resource?: ResourceSummary | null;
};

export type SubscriptionPending = { id: string; paymentRequest?: { url?: string | null } | null };
