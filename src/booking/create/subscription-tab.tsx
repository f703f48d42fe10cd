import { useEffect, useState } from 'react';

import {
  PlanPurchasePages,
  SectionPlanPayment,
  SectionPlanTerms,
  SectionsPlanBuyer,
  usePlanPurchase,
} from '#/checkout/public';
import { useIntl } from '#/components/intl';
import { ListItemStepper, ListItemSwitch } from '#/components/list-items';
import { getDateObjectFromInTimezone } from '#/rules/dates';
import type { Resource } from '#/rules/records/resources';
import { getResourceAssignedCapacityInDate } from '#/rules/resources';

import type { TabInputs } from './booking-form';
import { SectionPlans } from './plans';
import { useResourcePlans } from './queries';

/** Rents a resource, or places of it, by one of its plans. */
export function PageBodySubscription({
  proposal: { initialTimeFromMsec, organization, resource, seats = 1 },
  onPurchase,
}: TabInputs) {
  const intl = useIntl();
  const { canChoose, hasEntire, startsEntire } = getEntireOffer(resource);
  const [isEntire, setIsEntire] = useState(startsEntire);
  const [quantity, setQuantity] = useState(seats);
  const [planId, setPlanId] = useState<string>();
  const { plans, error, isLoading } = useResourcePlans({ resourceId: resource.id, isEntire });
  // Without a choice it is the first one.
  const plan = plans.find(({ id }) => id === planId) ?? plans[0];
  const purchase = usePlanPurchase({
    organization,
    plan,
    quantity: isEntire ? undefined : quantity,
    resourceRef: resource.id,
    startTime: initialTimeFromMsec,
  });

  const { isUnderWay } = purchase.checkout;
  useEffect(() => onPurchase(isUnderWay), [isUnderWay, onPurchase]);

  const { timezoneId } = organization;
  const dateObject = getDateObjectFromInTimezone({ date: purchase.values.start, timezoneId });
  const rented = getResourceAssignedCapacityInDate(resource, dateObject, timezoneId);
  return (
    <PlanPurchasePages purchase={purchase}>
      <SectionPlanTerms purchase={purchase} header={resource.title}>
        {hasEntire ? (
          <ListItemSwitch
            isPaddingLeftAndroid
            label={intl.formatMessage({ id: 'vLsfB+', defaultMessage: 'Entire resource' })}
            isChecked={isEntire}
            isDisabled={!canChoose || purchase.isBusy}
            onChange={(isOn) => {
              setIsEntire(isOn);
              setPlanId(undefined);
            }}
          />
        ) : null}
        {isEntire || resource.type === 'parkingLot' ? null : (
          <ListItemStepper
            isPaddingLeftAndroid
            label={
              resource.type === 'equipment'
                ? intl.formatMessage({ id: 'qVGRIE', defaultMessage: 'Quantity' })
                : intl.formatMessage({
                    id: 'suite-modal-organization-desks-booking-create-section-seats',
                    defaultMessage: 'Seats',
                  })
            }
            value={quantity}
            valueMin={1}
            // To the stepper 0 would be no limit at all.
            valueMax={Math.max(1, (resource.capacity ?? 1) - rented)}
            isDisabled={purchase.isBusy}
            onValueChange={setQuantity}
          />
        )}
      </SectionPlanTerms>
      <SectionPlans
        plans={plans}
        isLoading={isLoading}
        plansError={error}
        planSelected={plan}
        setPlanSelected={({ id }) => setPlanId(id)}
        organization={organization}
        isDisabled={purchase.isBusy}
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

/** Whether the plans of a resource rent all of it. Rooms can't be shared, and offices seldom are. */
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
