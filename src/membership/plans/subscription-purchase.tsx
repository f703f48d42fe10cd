import { useState, type ReactNode } from 'react';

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
import { labelText } from '#/rules/punctuation';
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
  /** Called by "Done" after the purchase. */
  onSuccess: () => void;
};

declare module '#/components/navigation' {
  interface ModalParams {
    ModalSubscriptionPurchase: Proposal;
  }
}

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
  const fields = (
    <>
      <SectionPlanTerms purchase={purchase} header={getPlanTitle(intl, plan.title)}>
        <ListItemStepper
          isPaddingLeftAndroid
          label={intl.formatMessage({ id: 'qVGRIE', defaultMessage: 'Quantity' })}
          value={quantity}
          valueMin={1}
          onValueChange={setQuantity}
        />
      </SectionPlanTerms>
      <SectionsPlanBuyer purchase={purchase} />
    </>
  );
  if (plan.selfSignup?.type === 'request') {
    return (
      <PageBodyApplication
        purchase={purchase}
        getText={() => getApplicationText({ intl, plan, purchase, quantity })}
      >
        {fields}
      </PageBodyApplication>
    );
  }
  return (
    <PlanPurchasePages
      purchase={purchase}
      onDone={() => {
        if (close()) onSuccess();
      }}
    >
      {fields}
      <SectionPlanPayment purchase={purchase} />
    </PlanPurchasePages>
  );
}

function PageBodyApplication({
  children,
  getText,
  purchase: { organization, saveBuyer, validity },
}: {
  children: ReactNode;
  getText: () => string;
  purchase: PlanPurchase;
}) {
  const intl = useIntl();
  const { apply, isApplying } = useApplication({
    organization,
    type: TICKET_TYPE_ACCOUNT_AND_BILLING,
    prepare: saveBuyer,
  });
  // An application is sent as a support ticket.
  if (!organization.supportEnabled) return <ModalBodyFields>{children}</ModalBodyFields>;
  return (
    <ModalBodyWithButton
      label={intl.formatMessage({ id: 'utils-benefits-apply-button-type-apply', defaultMessage: 'Apply' })}
      isDisabled={!validity.isValid}
      isLoading={isApplying}
      onPress={() => {
        if (validity.check()) void apply(getText());
      }}
    >
      {children}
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
    labelText(intl, startLabel, intl.formatDate(start, getDateConfig(organization.timezoneId))),
    labelText(intl, intl.formatMessage({ id: 'NRVEF5', defaultMessage: 'Renewal' }), renewal),
    labelText(intl, intl.formatMessage({ id: 'qVGRIE', defaultMessage: 'Quantity' }), quantity),
    ...(isBusiness
      ? [labelText(intl, intl.formatMessage({ id: 'FPGwAt', defaultMessage: 'Company name' }), companyTitle)]
      : []),
    labelText(intl, intl.formatMessage({ id: 'H9Az5Z', defaultMessage: 'Billing details' }), '').trim(),
    (isBusiness ? companyIdentity : personalIdentity).billingAddress,
  ].join('\n');
}
