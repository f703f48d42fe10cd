import type { AltCurrency } from './invoices.ts';
import type { Organization } from './locations.ts';
import type { CompanyPaymentPermissions } from './payment-methods.ts';
import type { Subscription, SubscriptionPending } from './plans.ts';
import type { RoleType } from './roles.ts';
import type { User } from './users.ts';

export type Membership = BillingFields & {
  id: string;
  /** Only "member" makes somebody a member of the location. */
  type?: string;
  organizationRef: string;
  organization?: Partial<Organization>;
  roleType?: RoleType;
  companyRef?: string | null;
  company?: Pick<Company, 'id' | 'title'> | null;
  companyPermission?: 'USER_TEAM_ADMIN' | (string & {});
  user?: User | null;
  createDate?: string;
};

export type MembershipRequest = {
  id: string;
  organizationRef?: string;
  companyRef?: string | null;
  company?: Partial<Company> | null;
  user?: User | null;
  userCreator?: User | null;
  comment?: string | null;
};

export type Company = BillingFields &
  CompanyPaymentPermissions & {
    id: string;
    title: string;
    type?: string;
    /** Gets invoices and receipts besides the managers. */
    email?: string | null;
    organizationRef?: string;
    organization?: Partial<Organization>;
    membershipRequestsAutoApprove?: boolean;
    createDate?: string;
  };

export type BillingIdentity = {
  legalName?: string | null;
  businessAddress?: BusinessAddress | null;
  taxId?: string | null;
  /** Older free text, shown only where there is any. */
  billingAddress?: string | null;
};

export type BusinessAddress = {
  /** Null removes the country. Undefined would leave it as it is, since JSON omits it. */
  countryCode?: string | null;
  line1?: string | null;
  line2?: string | null;
  city?: string | null;
  state?: string | null;
  postalCode?: string | null;
};

type BillingFields = BillingIdentity & {
  subscription?: Subscription | null;
  subscriptionPending?: SubscriptionPending | null;
  altCurrency?: AltCurrency | null;
  billAutoChargeFailed?: boolean;
  billBalanceToPay?: number | null;
  creditsBalance?: number | null;
  creditsBalanceExpiring?: number | null;
  dayPassesBalance?: number | null;
  dayPassesBalanceExpiring?: number | null;
};

export type PrintedPages = {
  printersUserId?: string | number | null;
  printedMonthCurrentBnw?: number | null;
  printedMonthCurrentColor?: number | null;
  printedMonthPreviousBnw?: number | null;
  printedMonthPreviousColor?: number | null;
};
