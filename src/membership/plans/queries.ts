import { getPlansPath } from '#/checkout/public';
import { fillPath } from '#/rules/paths';
import type { Plan } from '#/rules/records/plans';
import { useRecord } from '#/shell/records';

export function usePlan({ organizationId, planId }: { organizationId: string; planId: string }) {
  return useRecord<Plan>({
    path: fillPath('/plans/v1/:planId', { planId }),
    name: 'plan',
    id: planId,
    list: { path: getPlansPath(organizationId), name: 'plans' },
  });
}
