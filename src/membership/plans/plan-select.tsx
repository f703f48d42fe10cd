import { useState } from 'react';

import { PlanOptions, usePlans } from '#/checkout/public';
import { HeaderForClosableModals, useCloseModalAndOpen } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { ModalBodyWithButton } from '#/components/modal-bodies';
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

/** The plans that a location offers in the app; the chosen one then opens. */
export function ModalOrganizationPlanSelect() {
  const intl = useIntl();
  const { organization } = useRoute<Choice>().params;
  const { plans, ...query } = usePlans(organization.id);
  useTrackMixpanelPageViewedEvent({ page: 'Organization Plan Select' });
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'uWRAQk', defaultMessage: 'Choose your plan' })}
      />
      {plans.length > 0 ? (
        <BodyPlans plans={plans} />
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

function BodyPlans({ plans }: { plans: Plan[] }) {
  const intl = useIntl();
  const closeAndOpen = useCloseModalAndOpen();
  const { organization, planPurchaseAsBusiness } = useRoute<Choice>().params;
  const [planId, setPlanId] = useState<string>();
  const selected = plans.find(({ id }) => id === planId) ?? plans[0]!;
  return (
    <ModalBodyWithButton
      label={intl.formatMessage({ id: 'acrOoz', defaultMessage: 'Continue' })}
      onPress={() =>
        closeAndOpen(
          fillPath(
            '/suite/organizations/:organizationId/membership/plans/:planId',
            { organizationId: organization.id, planId: selected.id },
            { planPurchaseAsBusiness: planPurchaseAsBusiness || undefined },
          ),
        )
      }
    >
      <PlanOptions
        plans={plans}
        selected={selected}
        organization={organization}
        onSelect={({ id }) => setPlanId(id)}
      />
    </ModalBodyWithButton>
  );
}
