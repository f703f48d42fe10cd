import { PlanOptions } from '#/checkout/public';
import { useIntl } from '#/components/intl';
import { SectionGroup, SectionGroupHeader } from '#/components/layout';
import { isOffline } from '#/rules/exceptions';
import type { AppIntl } from '#/rules/intl';
import type { Organization } from '#/rules/records/locations';
import type { Plan } from '#/rules/records/plans';

/** The plans to choose from. */
export function SectionPlans({
  plans,
  isLoading,
  plansError,
  planSelected,
  setPlanSelected,
  organization,
}: {
  plans: Plan[];
  isLoading: boolean;
  plansError: unknown;
  planSelected: Plan | undefined;
  setPlanSelected: (plan: Plan) => void;
  organization: Organization;
}) {
  const intl = useIntl();
  const header = intl.formatMessage({ id: 'Q5CLtp', defaultMessage: 'Plans' });
  if (plans.length === 0) {
    if (isLoading) return <SectionGroup isLoading header={header} />;
    return <SectionGroup header={header} footer={getEmptyText(intl, plansError)} />;
  }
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

function getEmptyText(intl: AppIntl, error: unknown): string {
  if (!error) {
    return intl.formatMessage({
      id: 'XZ3YhM',
      defaultMessage: 'To subscribe to a plan, contact an administrator.',
    });
  }
  const failure = intl.formatMessage({ id: 'ENPJa1', defaultMessage: "Couldn't show plans." });
  const advice = intl.formatMessage({ id: 'OBhbPc', defaultMessage: 'Check the internet and try again.' });
  return isOffline(error) ? `${failure} ${advice}` : failure;
}
