import { PlanOptions } from '#/checkout/public';
import { useIntl } from '#/components/intl';
import { SectionGroup, SectionGroupHeader } from '#/components/layout';
import { SectionLoadError } from '#/components/page-bodies';
import type { Organization } from '#/rules/records/locations';
import type { Plan } from '#/rules/records/plans';

import type { useResourcePlans } from './queries';

export function SectionPlans({
  query: { plans, error, isLoading, retry },
  planSelected,
  setPlanSelected,
  organization,
}: {
  query: ReturnType<typeof useResourcePlans>;
  planSelected: Plan | undefined;
  setPlanSelected: (plan: Plan) => void;
  organization: Organization;
}) {
  const intl = useIntl();
  const header = intl.formatMessage({ id: 'Q5CLtp', defaultMessage: 'Plans' });
  if (plans.length > 0) {
    return (
      <>
        <SectionGroupHeader isPaddingLeftAndroid label={header} />
        <PlanOptions
          plans={plans}
          selected={planSelected}
          organization={organization}
          onSelect={setPlanSelected}
        />
      </>
    );
  }
  if (isLoading) return <SectionGroup isLoading header={header} />;
  if (error) {
    return (
      <SectionGroup header={header}>
        <SectionLoadError
          error={error}
          text={{ id: 'ENPJa1', defaultMessage: "Couldn't show plans." }}
          onRetry={retry}
        />
      </SectionGroup>
    );
  }
  return (
    <SectionGroup
      header={header}
      footer={intl.formatMessage({
        id: 'XZ3YhM',
        defaultMessage: 'To subscribe to a plan, contact an administrator.',
      })}
    />
  );
}
