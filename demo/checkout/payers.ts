import type { PaymentPermissionType } from '../../src/rules/records/payment-methods.ts';
import type { StoredCompany } from '../world/companies.ts';
import type { StoredMembership } from '../world/memberships.ts';

/** Who may rent and pay at the locations. */
export type Tenants = { companies: StoredCompany[]; memberships: StoredMembership[] };

/** A membership, or its company, whose credits, day passes, invoice and cards a member may use. */
export type Payer = {
  /** The membership, or the company. */
  account: StoredMembership | StoredCompany;
  seat: StoredMembership;
  company?: StoredCompany;
};

export function listPayers(world: Tenants, userId: string): Payer[] {
  const seats = world.memberships.filter(({ type, userRef }) => type === 'member' && userRef === userId);
  return seats.flatMap((seat) => {
    const company = world.companies.find(({ id }) => id === seat.companyRef);
    return [...(company === undefined ? [] : [{ account: company, seat, company }]), { account: seat, seat }];
  });
}

/** Companies say for each purpose who may use what is theirs; without a word all their members may. */
export function isAllowed({ seat, company }: Payer, permission: PaymentPermissionType | null | undefined) {
  return (
    company === undefined || permission !== 'companyManagers' || seat.companyPermission === 'USER_TEAM_ADMIN'
  );
}

export function findAccount(
  world: Tenants,
  id: string | undefined,
): StoredMembership | StoredCompany | undefined {
  return [...world.memberships, ...world.companies].find((account) => account.id === id);
}
