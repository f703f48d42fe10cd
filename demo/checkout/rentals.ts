import type { ResourceAssignment } from '../../src/rules/records/resources.ts';
import type { Accounts } from './payers.ts';

export function listAssignments(
  { companies, memberships }: Accounts,
  resourceId: string,
): ResourceAssignment[] {
  const holders = [
    ...companies.map(({ id, subscription }) => ({ subscription, company: { id } })),
    ...memberships.map(({ id, subscription }) => ({ subscription, membership: { id } })),
  ];
  return holders.flatMap(({ subscription, ...holder }) => {
    if (subscription === undefined) return [];
    const { assignments, startDate, endDate } = subscription;
    return assignments
      .filter(({ resource }) => resource?.id === resourceId)
      .map(({ entire, quantity }) => ({
        entire,
        quantity: quantity ?? undefined,
        subscription: { startDate, endDate },
        ...holder,
      }));
  });
}
