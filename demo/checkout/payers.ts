import type { PaymentPermissionType } from '../../src/rules/records/payment-methods.ts';
import type { StoredCompany } from '../world/companies.ts';
import type { StoredMembership } from '../world/memberships.ts';

export type Accounts = { companies: StoredCompany[]; memberships: StoredMembership[] };

/** Pays for a member: their membership, or its company. */
export type Payer = {
  account: StoredMembership | StoredCompany;
  seat: StoredMembership;
  company?: StoredCompany;
};

export function listPayers(world: Accounts, userId: string): Payer[] {
  const seats = world.memberships.filter(({ type, userRef }) => type === 'member' && userRef === userId);
  return seats.flatMap((seat) => {
    const company = world.companies.find(({ id }) => id === seat.companyRef);
    return [...(company === undefined ? [] : [{ account: company, seat, company }]), { account: seat, seat }];
  });
}

/** Companies set who may use their credits, cards and so on; by default, all members. */
export function isAllowed({ seat, company }: Payer, permission: PaymentPermissionType | null | undefined) {
  return (
    company === undefined || permission !== 'companyManagers' || seat.companyPermission === 'USER_TEAM_ADMIN'
  );
}

export function findAccount(
  world: Accounts,
  id: string | undefined,
): StoredMembership | StoredCompany | undefined {
  return [...world.memberships, ...world.companies].find((account) => account.id === id);
}
