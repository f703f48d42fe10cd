import type { ReactNode } from 'react';

import { HeaderForPages } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { PageBodyError } from '#/components/page-bodies';
import { fillPath } from '#/rules/paths';
import type { Bill } from '#/rules/records/invoices';
import { compareByName } from '#/rules/text-order';
import { useOrganization } from '#/shell/location-loader';
import { PageBodyNoAccess } from '#/shell/no-access';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';
import { PagedList } from '#/shell/paged-list';
import { useSWRCompanyById, useSWRMembershipInOrganization } from '#/shell/queries';
import { PageBodyNoCompany } from '#/shell/record-page';
import { useSession } from '#/shell/session';

import { BUTTON_FULL_BILL_HEIGHT, ButtonFullInvoice } from './invoice-rows';
import { getInvoicesPath } from './queries';

export function PageOrganizationMembershipCompanyInvoices() {
  return (
    <InvoicesPage page="Membership Company Invoices">
      <PageBodyCompanyInvoices />
    </InvoicesPage>
  );
}

export function PageOrganizationMembershipUserInvoices() {
  const { chargeCardEnabled, id: organizationId } = useOrganization();
  const { membership } = useSWRMembershipInOrganization({ organizationId });
  return (
    <InvoicesPage page="Membership Member Invoices">
      {chargeCardEnabled && membership ? (
        <InvoiceList firstPath={getInvoicesPath({ membershipRef: membership.id })} />
      ) : (
        <PageBodyNoAccess />
      )}
    </InvoicesPage>
  );
}

function InvoicesPage({ children, page }: { children: ReactNode; page: string }) {
  const intl = useIntl();
  useTrackMixpanelPageViewedEvent({ page });
  return (
    <>
      <HeaderForPages titleText={intl.formatMessage({ id: '6dqYnF', defaultMessage: 'Invoices' })} />
      {children}
    </>
  );
}

function PageBodyCompanyInvoices() {
  const intl = useIntl();
  const user = useSession();
  const { chargeCardEnabled, id: organizationId } = useOrganization();
  const { membership } = useSWRMembershipInOrganization({ organizationId });
  const companyId = membership?.companyRef ?? undefined;
  const isManager = membership?.companyPermission === 'USER_TEAM_ADMIN';
  const query = useSWRCompanyById({ companyId: isManager ? companyId : undefined });

  if (user && !chargeCardEnabled) {
    return (
      <PageBodyError
        text={intl.formatMessage({
          id: 'Xc2735',
          defaultMessage: "You can't access this page because invoicing is disabled is the location.",
        })}
      />
    );
  }
  if (!companyId) return <PageBodyNoAccess />;
  if (!isManager) {
    return (
      <PageBodyError
        text={intl.formatMessage({
          id: 'ZMVzid',
          defaultMessage: "You can't access this page because only company managers have access.",
        })}
      />
    );
  }
  if (query.company) return <InvoiceList firstPath={getInvoicesPath({ companyRef: companyId })} />;
  return <PageBodyNoCompany query={query} />;
}

function InvoiceList({ firstPath }: { firstPath: string }) {
  const { id: organizationId } = useOrganization();
  return (
    <PagedList<Bill>
      key={firstPath}
      firstPath={firstPath}
      name="bills"
      rowHeight={BUTTON_FULL_BILL_HEIGHT}
      arrange={sortInvoices}
      canRefresh
      emptyText={{ id: 'QVIbFk', defaultMessage: 'No invoices' }}
      errorText={{ id: 'YJX+r0', defaultMessage: "Couldn't load" }}
      renderRow={({ item: bill }) => (
        <ButtonFullInvoice
          bill={bill}
          label={bill.title}
          href={fillPath('/suite/organizations/:organizationId/membership/invoices/:billId', {
            organizationId,
            billId: bill.id,
          })}
        />
      )}
    />
  );
}

function sortInvoices(bills: Bill[]): Bill[] {
  return [...bills].sort((a, b) => compareByName(b, a));
}
