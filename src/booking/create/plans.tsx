import { useIntl } from '#/components/intl';
import { SectionGroup, SectionGroupHeader } from '#/components/layout';
import { ProductOptionSelect } from '#/components/list-items';
import { renderMarkdownToString } from '#/components/rich-text/markdown';
import { isOffline } from '#/rules/exceptions';
import type { AppIntl } from '#/rules/intl';
import { formatPricePerPlanPeriod, getPlanAmenities } from '#/rules/periods';
import { pluralText } from '#/rules/plurals';
import { formatMoney } from '#/rules/prices';
import type { Organization } from '#/rules/records/locations';
import type { Plan } from '#/rules/records/plans';

type Location = Pick<Organization, 'creditsEnabled' | 'currencyCode' | 'dayPassesEnabled'>;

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
  organization: Location;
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
      {plans.map((plan) => (
        <ProductOptionSelect
          key={plan.id}
          title={plan.title ?? ''}
          price={formatPricePerPlanPeriod({
            intl,
            price: formatMoney(intl, plan.price ?? 0, organization.currencyCode),
            planPeriod: plan.period,
          })}
          description={getPlanDescription({ intl, organization, plan })}
          isChecked={plan.id === planSelected?.id}
          onPress={() => setPlanSelected(plan)}
        />
      ))}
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

/** How long one commits to it, what it includes, and its own words. */
function getPlanDescription({
  intl,
  organization: { creditsEnabled, dayPassesEnabled },
  plan: { commitmentCycles, credits, dayPasses, description },
}: {
  intl: AppIntl;
  organization: Location;
  plan: Plan;
}): string {
  const cycles = commitmentCycles ?? 1;
  const billingCycles = {
    few: { id: 'number-of-billing-cycles-few', defaultMessage: '{number} billing cycles' },
    other: { id: 'number-of-billing-cycles-other', defaultMessage: '{number} billing cycles' },
  };
  return [
    cycles > 1 &&
      intl.formatMessage(
        { id: '5ZKnN7', defaultMessage: '{periods} minimum commitment' },
        { periods: pluralText(intl, cycles, billingCycles, { number: cycles }) },
      ),
    getPlanAmenities({ credits, creditsEnabled, dayPasses, dayPassesEnabled, intl }),
    renderMarkdownToString({ markdown: description ?? '', separator: '\n' }),
  ]
    .filter(Boolean)
    .join('\n');
}
