import { PageBodyPlans, usePlans } from '#/checkout/public';
import { HeaderForClosableModals, useCloseModalAndOpen } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { useRoute } from '#/components/navigation';
import { PageBodyNoData } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';
import { fillPath } from '#/rules/paths';
import type { Organization } from '#/rules/records/locations';
import type { Plan } from '#/rules/records/plans';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

type Choice = { organization: Organization; planPurchaseAsBusiness?: boolean };

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationPlanSelect: Choice;
  }
}

export function ModalOrganizationPlanSelect() {
  const intl = useIntl();
  const closeAndOpen = useCloseModalAndOpen();
  const { organization, planPurchaseAsBusiness } = useRoute<Choice>().params;
  const { plans, ...query } = usePlans(organization.id);
  const openPlan = ({ id }: Plan) =>
    closeAndOpen(
      fillPath(
        '/suite/organizations/:organizationId/membership/plans/:planId',
        { organizationId: organization.id, planId: id },
        { planPurchaseAsBusiness: planPurchaseAsBusiness || undefined },
      ),
    );
  useTrackMixpanelPageViewedEvent({ page: 'Organization Plan Select' });
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'uWRAQk', defaultMessage: 'Choose your plan' })}
      />
      {plans.length > 0 ? (
        <PageBodyPlans plans={plans} organization={organization} onContinue={openPlan} />
      ) : (
        <PageBodyQuery query={query} errorText={{ id: 'ENPJa1', defaultMessage: "Couldn't show plans." }}>
          <PageBodyNoData
            title={intl.formatMessage({ id: '/jgeMB', defaultMessage: 'No plans' })}
            text={intl.formatMessage({
              id: 'XZ3YhM',
              defaultMessage: 'To subscribe to a plan, contact an administrator.',
            })}
          />
        </PageBodyQuery>
      )}
    </>
  );
}
