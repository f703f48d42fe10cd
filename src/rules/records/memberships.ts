import type { Organization } from './locations.ts';
import type { RoleType } from './roles.ts';
import type { User } from './users.ts';

export type Membership = BillingFields & {
  id: string;
  /** "member" for a member's membership; nothing else is tested. */
  type?: string;
  organizationRef: string;
  organization?: Partial<Organization>;
  roleType?: RoleType;
  companyRef?: string | null;
  companyPermission?: 'USER_TEAM_ADMIN' | (string & {});
  user?: User | null;
  createDate?: string;
};

/** A request to join a location or a company. */
export type MembershipRequest = {
  id: string;
  organizationRef?: string;
  companyRef?: string | null;
  company?: Partial<Company> | null;
  user?: User | null;
  userCreator?: User | null;
  comment?: string | null;
};

export type Company = BillingFields & {
  id: string;
  title: string;
  type?: string;
  email?: string | null;
  organizationRef?: string;
  organization?: Partial<Organization>;
  membershipRequestsAutoApprove?: boolean;
  invoicePermissions?: unknown;
  creditsPermissions?: unknown;
  dayPassesPermissions?: unknown;
};

/** What memberships and companies share for billing; the billing screens know the details. */
type BillingFields = {
  subscription?: unknown;
  subscriptionPending?: unknown;
  businessAddress?: unknown;
  billingAddress?: unknown;
  taxId?: string | null;
  legalName?: string | null;
  altCurrency?: string | null;
  billAutoChargeFailed?: boolean;
  billBalanceToPay?: number | null;
  creditsBalance?: number | null;
  creditsBalanceExpiring?: number | null;
  dayPassesBalance?: number | null;
  dayPassesBalanceExpiring?: number | null;
};
