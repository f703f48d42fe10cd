import { useState } from 'react';

import {
  PlanPurchasePages,
  SectionPlanPayment,
  SectionPlanTerms,
  SectionsPlanBuyer,
  useApplication,
  usePlanPurchase,
  type PlanPurchase,
} from '#/checkout/public';
import { HeaderForClosableModals, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { ListItemStepper } from '#/components/list-items';
import { ModalBodyFields, ModalBodyWithButton } from '#/components/modal-bodies';
import { useRoute } from '#/components/navigation';
import { getDateConfig } from '#/rules/date-texts';
import type { AppIntl } from '#/rules/intl';
import type { Organization } from '#/rules/records/locations';
import type { Plan } from '#/rules/records/plans';
import { getPlanTitle } from '#/rules/subscriptions';
import { TICKET_TYPE_ACCOUNT_AND_BILLING } from '#/rules/tickets';
import { withMiddlewareLoginRequired } from '#/shell/login-required';
import { MiddlewareMemberRecords } from '#/shell/member-records';

type Proposal = {
  organization: Organization;
  plan: Plan;
  planPurchaseAsBusiness: boolean;
  /** After "Done", once the plan is bought. */
  onSuccess: () => void;
};

declare module '#/components/navigation' {
  interface ModalParams {
    ModalSubscriptionPurchase: Proposal;
  }
}

/** Takes up a plan for the member or the company: bought at once, or asked for where the staff decide. */
export const ModalSubscriptionPurchase = withMiddlewareLoginRequired(SubscriptionPurchase);

function SubscriptionPurchase() {
  const intl = useIntl();
  const proposal = useRoute<Proposal>().params;
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'Mma5e5', defaultMessage: 'New subscription' })}
      />
      <MiddlewareMemberRecords needsCompany organizationId={proposal.organization.id}>
        <PageBodySubscription proposal={proposal} />
      </MiddlewareMemberRecords>
    </>
  );
}

function PageBodySubscription({
  proposal: { onSuccess, organization, plan, planPurchaseAsBusiness },
}: {
  proposal: Proposal;
}) {
  const intl = useIntl();
  const close = useCloseModal();
  const [startTime] = useState(() => Date.now());
  const [quantity, setQuantity] = useState(1);
  const purchase = usePlanPurchase({
    organization,
    plan,
    quantity,
    startTime,
    startsAsBusiness: planPurchaseAsBusiness,
  });
  if (plan.selfSignup?.type === 'request') {
    return (
      <PageBodyApplication
        purchase={purchase}
        plan={plan}
        quantity={quantity}
        onQuantityChange={setQuantity}
      />
    );
  }
  return (
    <PlanPurchasePages
      purchase={purchase}
      onDone={() => {
        if (close()) onSuccess();
      }}
    >
      <SectionPlanTerms purchase={purchase} header={getPlanTitle(intl, plan.title)}>
        <RowQuantity value={quantity} isDisabled={purchase.isBusy} onChange={setQuantity} />
      </SectionPlanTerms>
      <SectionsPlanBuyer purchase={purchase} />
      <SectionPlanPayment purchase={purchase} />
    </PlanPurchasePages>
  );
}

function RowQuantity({
  isDisabled,
  value,
  onChange,
}: {
  isDisabled: boolean;
  value: number;
  onChange: (value: number) => void;
}) {
  const intl = useIntl();
  return (
    <ListItemStepper
      isPaddingLeftAndroid
      label={intl.formatMessage({ id: 'qVGRIE', defaultMessage: 'Quantity' })}
      value={value}
      valueMin={1}
      isDisabled={isDisabled}
      onValueChange={onChange}
    />
  );
}

/** The same form for a plan that the staff assign. Without support at the location nobody would read it. */
function PageBodyApplication({
  plan,
  purchase,
  quantity,
  onQuantityChange,
}: {
  plan: Plan;
  purchase: PlanPurchase;
  quantity: number;
  onQuantityChange: (quantity: number) => void;
}) {
  const intl = useIntl();
  const { organization, saveBuyer, validity } = purchase;
  const { apply, isApplying } = useApplication({
    organization,
    type: TICKET_TYPE_ACCOUNT_AND_BILLING,
    prepare: saveBuyer,
  });
  const form = { ...purchase, isBusy: isApplying };
  const sections = (
    <>
      <SectionPlanTerms purchase={form} header={getPlanTitle(intl, plan.title)}>
        <RowQuantity value={quantity} isDisabled={isApplying} onChange={onQuantityChange} />
      </SectionPlanTerms>
      <SectionsPlanBuyer purchase={form} />
    </>
  );
  if (!organization.supportEnabled) return <ModalBodyFields>{sections}</ModalBodyFields>;
  return (
    <ModalBodyWithButton
      label={intl.formatMessage({ id: 'utils-benefits-apply-button-type-apply', defaultMessage: 'Apply' })}
      isDisabled={!validity.isValid || isApplying}
      isLoading={isApplying}
      onPress={() => {
        if (validity.check()) void apply(getApplicationText({ intl, plan, purchase, quantity }));
      }}
    >
      {sections}
    </ModalBodyWithButton>
  );
}

function getApplicationText({
  intl,
  plan,
  purchase: { isRenewed, organization, values },
  quantity,
}: {
  intl: AppIntl;
  plan: Plan;
  purchase: PlanPurchase;
  quantity: number;
}): string {
  const { companyIdentity, companyTitle, isBusiness, personalIdentity, start } = values;
  const startLabel = intl.formatMessage({
    id: 'suite-modal-organization-community-company-plan-assign-period-from',
    defaultMessage: 'Start',
  });
  const renewal = isRenewed
    ? intl.formatMessage({ id: 'a5msuh', defaultMessage: 'Yes' })
    : intl.formatMessage({ id: 'oUWADl', defaultMessage: 'No' });
  return [
    intl.formatMessage(
      { id: 'ZK+aTB', defaultMessage: "I'm interested in {title} subscription." },
      { title: getPlanTitle(intl, plan.title) },
    ),
    '',
    `${startLabel}: ${intl.formatDate(start, getDateConfig(organization.timezoneId))}`,
    `${intl.formatMessage({ id: 'NRVEF5', defaultMessage: 'Renewal' })}: ${renewal}`,
    `${intl.formatMessage({ id: 'qVGRIE', defaultMessage: 'Quantity' })}: ${quantity}`,
    ...(isBusiness
      ? [`${intl.formatMessage({ id: 'FPGwAt', defaultMessage: 'Company name' })}: ${companyTitle}`]
      : []),
    `${intl.formatMessage({ id: 'H9Az5Z', defaultMessage: 'Billing details' })}:`,
    (isBusiness ? companyIdentity : personalIdentity).billingAddress,
  ].join('\n');
}
