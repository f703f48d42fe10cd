import { useAccountChanges } from '#/account/public';
import { useEdits } from '#/components/form';
import { useValidity } from '#/components/validity';
import { fillPath } from '#/rules/paths';
import type { PlanQuote } from '#/rules/records/checkout';
import type { Organization } from '#/rules/records/locations';
import type { Plan } from '#/rules/records/plans';
import { isStringFilled } from '#/rules/validators';
import { useUserLoggedIn } from '#/shell/login-required';
import { useSWRCompanyById, useSWRMembershipInOrganization } from '#/shell/queries';

import { fillBillingIdentity } from './billing-identity';
import { useCheckout } from './checkout';
import { useBuyPlan, type PlanPurchased } from './queries';
import { useQuote } from './quote';

export type PlanPurchase = ReturnType<typeof usePlanPurchase>;

export function usePlanPurchase({
  organization,
  plan,
  quantity,
  resourceRef,
  startTime,
  startsAsBusiness = false,
}: {
  organization: Organization;
  plan: Plan | undefined;
  /** Undefined for a whole resource. */
  quantity?: number;
  resourceRef?: string;
  /** Milliseconds. */
  startTime: number;
  startsAsBusiness?: boolean;
}) {
  const userLoggedIn = useUserLoggedIn();
  const { saveUser } = useAccountChanges();
  const { membership } = useSWRMembershipInOrganization({ organizationId: organization.id });
  const { company } = useSWRCompanyById({ companyId: membership?.companyRef ?? undefined });
  const buyPlan = useBuyPlan(plan?.id ?? '');
  const { change, values } = useEdits({
    start: startTime,
    isRenewed: true,
    isBusiness: startsAsBusiness,
    name: userLoggedIn.name ?? '',
    surname: userLoggedIn.surname ?? '',
    companyTitle: company?.title ?? '',
    companyIdentity: fillBillingIdentity(company),
    personalIdentity: fillBillingIdentity(membership),
  });
  const { start, isBusiness, name, surname, companyTitle, companyIdentity, personalIdentity } = values;
  const validity = useValidity({
    VALIDATION_FIELD_COMPANY_TITLE: { test: () => !isBusiness || isStringFilled(companyTitle) },
    VALIDATION_FIELD_FIRST_NAME: { test: () => isBusiness || isStringFilled(name) },
  });

  const startDate = new Date(start).toISOString();
  const quote = useQuote<PlanQuote>({
    getPath: (promocode) =>
      plan &&
      fillPath(
        '/subscriptions/v1.0/payment_methods',
        {},
        { isCompanyPurchase: isBusiness, quantity, planRef: plan.id, promocode, resourceRef, startDate },
      ),
  });

  const { answer, method } = quote;
  const price = answer?.price;
  const isCommitted = (plan?.commitmentCycles ?? 1) > 1;
  const isRenewed = values.isRenewed || isCommitted;
  const saveBuyer = async () => {
    if (!isBusiness) await saveUser({ name, surname });
  };
  const checkout = useCheckout<PlanPurchased>({
    quote,
    what: { planRef: plan?.id, resourceRef },
    amount: price?.moneyAmount,
    prepare: saveBuyer,
    post: () =>
      buyPlan({
        paymentType: method?.type,
        paymentMethodId: method?.isSaved ? method.id : undefined,
        quantity,
        planRepeat: isRenewed,
        promocodeRef: answer?.promocode?.code,
        startDate,
        resourceRef,
        ...(isBusiness
          ? { company: { ...company, ...companyIdentity, title: companyTitle } }
          : { membership: { ...membership, ...personalIdentity } }),
      }),
    moves: ['subscriptions'],
    getPaymentPath: ({ paymentUrl }) => paymentUrl,
    getPaid: ({ subscription }) => subscription?.transaction?.money,
    begin: { currency: price?.currencyCode, items: [], value: price?.moneyGrossAmount },
    refusals: {
      EXCEPTION_ASSIGNMENTS_CONFLICT: [
        {
          id: 'vWE0uS',
          defaultMessage: 'Looks like this resource is already rented on nearby dates.',
        },
        { id: 'XPbyW+', defaultMessage: 'Please try a different plan or choose another resource.' },
      ],
    },
  });

  return {
    organization,
    plan,
    company,
    membership,
    values,
    change,
    validity,
    quote,
    isRenewed,
    /** Set by the plan or the current subscription. */
    isRenewalFixed: isCommitted || Boolean(answer?.proratedInterval),
    checkout,
    saveBuyer,
    subscribe() {
      if (validity.check()) checkout.buy();
    },
  };
}
