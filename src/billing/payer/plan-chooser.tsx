import { useState } from 'react';

import { PlanOptions, usePlans } from '#/checkout/public';
import { useIntl } from '#/components/intl';
import { SectionGroupHeader } from '#/components/layout';
import { ModalBodyWithButton } from '#/components/modal-bodies';
import { useLinkTo } from '#/components/navigation';
import { PageBodyNoData } from '#/components/page-bodies';
import { PageBodyQuery } from '#/components/page-query';
import { fillPath } from '#/rules/paths';
import type { Plan } from '#/rules/records/plans';
import { useOrganization } from '#/shell/location-loader';

/** For who is no member yet: the plans that the location sells in the app. */
export function PageBodyChoosePlanWithButton() {
  const { plans, ...query } = usePlans(useOrganization().id);
  if (plans.length > 0) return <BodyPlans plans={plans} />;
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

function BodyPlans({ plans }: { plans: Plan[] }) {
  const intl = useIntl();
  const linkTo = useLinkTo();
  const organization = useOrganization();
  const [planId, setPlanId] = useState<string>();
  const selected = plans.find(({ id }) => id === planId) ?? plans[0]!;
  return (
    <ModalBodyWithButton
      label={intl.formatMessage({ id: 'acrOoz', defaultMessage: 'Continue' })}
      onPress={() =>
        linkTo(
          fillPath(
            '/suite/organizations/:organizationId/membership/plans/:planId',
            { organizationId: organization.id, planId: selected.id },
            { planPurchaseAsBusiness: false },
          ),
        )
      }
    >
      <SectionGroupHeader
        isLarge
        label={intl.formatMessage({ id: 'uWRAQk', defaultMessage: 'Choose your plan' })}
      />
      <PlanOptions
        plans={plans}
        selected={selected}
        organization={organization}
        onSelect={({ id }) => setPlanId(id)}
      />
    </ModalBodyWithButton>
  );
}
