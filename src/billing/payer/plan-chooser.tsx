import { PageBodyPlans, usePlans } from '#/checkout/public';
import { useIntl } from '#/components/intl';
import { SectionGroupHeader } from '#/components/layout';
import { useLinkTo } from '#/components/navigation';
import { PageBodyNoData } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';
import { fillPath } from '#/rules/paths';
import type { Plan } from '#/rules/records/plans';
import { useOrganization } from '#/shell/location-loader';

export function PageBodyChoosePlanWithButton() {
  const intl = useIntl();
  const linkTo = useLinkTo();
  const organization = useOrganization();
  const { plans, ...query } = usePlans(organization.id);
  const openPlan = ({ id }: Plan) =>
    linkTo(
      fillPath(
        '/suite/organizations/:organizationId/membership/plans/:planId',
        { organizationId: organization.id, planId: id },
        { planPurchaseAsBusiness: false },
      ),
    );
  if (plans.length > 0) {
    return (
      <PageBodyPlans plans={plans} organization={organization} onContinue={openPlan}>
        <SectionGroupHeader
          isLarge
          label={intl.formatMessage({ id: 'uWRAQk', defaultMessage: 'Choose your plan' })}
        />
      </PageBodyPlans>
    );
  }
  return (
    <PageBodyQuery query={query} errorText={{ id: 'ENPJa1', defaultMessage: "Couldn't show plans." }}>
      <PageBodyNoSubscription />
    </PageBodyQuery>
  );
}

export function PageBodyNoSubscription() {
  const intl = useIntl();
  return (
    <PageBodyNoData
      title={intl.formatMessage({ id: 'ZWlRM1', defaultMessage: 'No subscription' })}
      text={intl.formatMessage({
        id: 'XZ3YhM',
        defaultMessage: 'To subscribe to a plan, contact an administrator.',
      })}
    />
  );
}
