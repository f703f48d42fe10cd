import { useState } from 'react';

import {
  PlanPurchasePages,
  SectionPlanPayment,
  SectionPlanTerms,
  SectionsPlanBuyer,
  usePlanPurchase,
} from '#/checkout/public';
import { useIntl } from '#/components/intl';
import { ListItemSwitch } from '#/components/list-items';
import type { Resource } from '#/rules/records/resources';

import type { BookingProposal } from './booking-form';
import { ListItemQuantity } from './booking-sections';
import { SectionPlans } from './plans';
import { useResourcePlans } from './queries';

export function PageBodySubscription({
  proposal: { initialTimeFromMsec, organization, resource, seats = 1 },
}: {
  proposal: BookingProposal;
}) {
  const intl = useIntl();
  const { canChoose, hasEntire, startsEntire } = getEntireOffer(resource);
  const [isEntire, setIsEntire] = useState(startsEntire);
  const [quantity, setQuantity] = useState(seats);
  const [planId, setPlanId] = useState<string>();
  const query = useResourcePlans({ resourceId: resource.id, isEntire });
  const { plans } = query;
  const plan = plans.find(({ id }) => id === planId) ?? plans[0];
  const purchase = usePlanPurchase({
    organization,
    plan,
    quantity: isEntire ? undefined : quantity,
    resourceRef: resource.id,
    startTime: initialTimeFromMsec,
  });

  return (
    <PlanPurchasePages purchase={purchase}>
      <SectionPlanTerms purchase={purchase} header={resource.title}>
        {hasEntire ? (
          <ListItemSwitch
            isPaddingLeftAndroid
            label={intl.formatMessage({ id: 'vLsfB+', defaultMessage: 'Entire resource' })}
            isChecked={isEntire}
            isDisabled={!canChoose}
            onChange={(isOn) => {
              setIsEntire(isOn);
              setPlanId(undefined);
            }}
          />
        ) : null}
        {isEntire || resource.type === 'parkingLot' ? null : (
          <ListItemQuantity
            date={purchase.values.start}
            organization={organization}
            resource={resource}
            value={quantity}
            onChange={setQuantity}
          />
        )}
      </SectionPlanTerms>
      <SectionPlans
        query={query}
        planSelected={plan}
        setPlanSelected={({ id }) => setPlanId(id)}
        organization={organization}
      />
      {plan ? (
        <>
          <SectionsPlanBuyer purchase={purchase} />
          <SectionPlanPayment purchase={purchase} />
        </>
      ) : null}
    </PlanPurchasePages>
  );
}

function getEntireOffer({ plans, type }: Resource) {
  const tiers = plans?.tiers ?? [];
  const hasEntire = tiers.some(({ entire }) => entire);
  const isOnlyEntire = hasEntire && tiers.every(({ entire }) => entire);
  return {
    hasEntire,
    startsEntire: type === 'office' || type === 'room' ? hasEntire : isOnlyEntire,
    canChoose: type !== 'room' && !isOnlyEntire,
  };
}
