import type { ReactNode } from 'react';

import { ButtonFullReceipt } from '#/billing/invoice-rows';
import { useLateRefetch } from '#/billing/late-refetch';
import { getCompanyMethods, getMemberMethods, type MethodsOwner } from '#/billing/methods/queries';
import { SectionSavedPaymentMethods } from '#/billing/methods/saved-methods';
import { HeaderForPages } from '#/components/headers';
import { IconWarningUniversal } from '#/components/icons';
import { useIntl } from '#/components/intl';
import { SafeAreaView, SectionGroup } from '#/components/layout';
import { ButtonFull } from '#/components/list-buttons';
import { PageBodyKeyboardAwareScrollView } from '#/components/modal-bodies';
import { TitleValueDescription } from '#/components/page-heads';
import { fillPath } from '#/rules/paths';
import { formatMoney } from '#/rules/prices';
import { useOrganization } from '#/shell/location-loader';
import { PageBodyNoAccess } from '#/shell/no-access';
import { useAccountUserId, useSWRCompanyById, useSWRMembershipInOrganization } from '#/shell/queries';
import { PageBodyNoCompany } from '#/shell/record-page';

import { SectionsBillingDetails } from './billing-details';
import { SectionsNextInvoice } from './next-invoice';
import { PageBodyChoosePlanWithButton, PageBodyNoSubscription } from './plan-chooser';
import type { Payer } from './queries';
import { SectionSubscription } from './subscription';

export function PageOrganizationMembershipCompanyBilling() {
  const { id: organizationId } = useOrganization();
  const { membership } = useSWRMembershipInOrganization({ organizationId });
  const { companyPermission, companyRef } = membership ?? {};
  return (
    <BillingPage>
      {companyRef && companyPermission === 'USER_TEAM_ADMIN' ? (
        <CompanyBilling companyId={companyRef} />
      ) : (
        <PageBodyNoAccess />
      )}
    </BillingPage>
  );
}

export function PageOrganizationMembershipUserBilling() {
  const { chargeCardEnabled, id: organizationId } = useOrganization();
  const userId = useAccountUserId();
  const { membership, mutate } = useSWRMembershipInOrganization({ organizationId });
  useLateRefetch(mutate);
  return (
    <BillingPage>
      {membership && userId ? (
        <PageBodyBilling
          payer={{ type: 'member', record: membership }}
          methods={getMemberMethods({
            membershipId: membership.id,
            organizationRef: organizationId,
            userRef: userId,
          })}
        />
      ) : (
        <PageBodyNoAccess>
          {chargeCardEnabled ? <PageBodyChoosePlanWithButton /> : <PageBodyNoSubscription />}
        </PageBodyNoAccess>
      )}
    </BillingPage>
  );
}

function BillingPage({ children }: { children: ReactNode }) {
  const intl = useIntl();
  return (
    <>
      <HeaderForPages titleText={intl.formatMessage({ id: 'Tbo377', defaultMessage: 'Billing' })} />
      {children}
    </>
  );
}

function CompanyBilling({ companyId }: { companyId: string }) {
  const { id: organizationId } = useOrganization();
  const query = useSWRCompanyById({ companyId });
  const { company, mutate } = query;
  useLateRefetch(mutate);
  if (company && (company.type === 'member' || company.subscriptionPending)) {
    return (
      <PageBodyBilling
        payer={{ type: 'company', record: company }}
        methods={getCompanyMethods(company.id, organizationId)}
      />
    );
  }
  return <PageBodyNoCompany query={query} />;
}

function PageBodyBilling({ methods, payer }: { methods: MethodsOwner; payer: Payer }) {
  const intl = useIntl();
  const { currencyCode } = useOrganization();
  return (
    <SafeAreaView edges={['right', 'left']}>
      <PageBodyKeyboardAwareScrollView keyboardShouldPersistTaps="handled">
        <TitleValueDescription
          value={formatMoney(intl, Math.abs(payer.record.billBalanceToPay ?? 0), currencyCode)}
          description={intl.formatMessage({
            id: 'y7iJ91',
            defaultMessage: 'The sum of past draft and unpaid invoices.',
          })}
        />
        <SectionHistories payer={payer} />
        <SectionSubscription payer={payer} />
        <SectionsNextInvoice payer={payer} />
        <SectionSavedPaymentMethods
          company={payer.type === 'company' ? payer.record : undefined}
          owner={methods}
        />
        <SectionsBillingDetails payer={payer} />
      </PageBodyKeyboardAwareScrollView>
    </SafeAreaView>
  );
}

function SectionHistories({ payer: { record, type } }: { payer: Payer }) {
  const intl = useIntl();
  const { chargeCardEnabled, id: organizationId } = useOrganization();
  const path = { organizationId, payer: type };
  return (
    <SectionGroup>
      {chargeCardEnabled ? (
        <ButtonFullReceipt
          isSmallAndroid
          label={intl.formatMessage({ id: '6dqYnF', defaultMessage: 'Invoices' })}
          href={fillPath('/suite/organizations/:organizationId/membership/:payer/invoices', path)}
          renderIconCustom={
            record.billAutoChargeFailed ? ({ size }) => <IconWarningUniversal size={size} /> : undefined
          }
        />
      ) : null}
      <ButtonFull
        isSmallAndroid
        iconLeftNameAndroid="credit-card"
        label={intl.formatMessage({ id: '/jJLYy', defaultMessage: 'Transactions' })}
        href={fillPath('/suite/organizations/:organizationId/membership/:payer/transactions/money', path)}
      />
    </SectionGroup>
  );
}
