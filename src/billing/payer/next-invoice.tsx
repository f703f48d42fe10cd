import { SectionBillItems } from '#/billing/bill-items';
import { ButtonFullInvoice } from '#/billing/invoice-rows';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import type { AppIntl } from '#/rules/intl';
import { fillPath } from '#/rules/paths';
import { formatMoney } from '#/rules/prices';
import type { BillItem } from '#/rules/records/invoices';
import { useOrganization } from '#/shell/location-loader';

import { useUpcomingInvoice, useWaitingItems, type Payer } from './queries';

export function SectionsNextInvoice({ payer: { record, type } }: { payer: Payer }) {
  const { id: organizationId } = useOrganization();
  const { organizationRef = organizationId, subscription } = record;
  return (
    <>
      {subscription ? (
        <>
          <SectionUpcomingInvoice organizationId={organizationRef} subscriptionId={subscription.id} />
          <SectionScheduledItems subscriptionId={subscription.id} />
        </>
      ) : null}
      <SectionPendingItems
        owner={type === 'company' ? { companyRef: record.id } : { membershipRef: record.id }}
      />
    </>
  );
}

function SectionUpcomingInvoice({
  organizationId,
  subscriptionId,
}: {
  organizationId: string;
  subscriptionId: string;
}) {
  const intl = useIntl();
  const bill = useUpcomingInvoice(subscriptionId);
  if (!bill) return null;
  return (
    <SectionGroup>
      <ButtonFullInvoice
        bill={bill}
        label={intl.formatMessage({ id: 'oLD7b+', defaultMessage: 'Upcoming invoice' })}
        href={fillPath(
          '/suite/organizations/:organizationId/membership/invoices/upcoming',
          { organizationId },
          { subscriptionRef: subscriptionId },
        )}
      />
    </SectionGroup>
  );
}

function SectionScheduledItems({ subscriptionId }: { subscriptionId: string }) {
  const intl = useIntl();
  const { timezoneId } = useOrganization();
  return (
    <SectionBillItems
      items={useWaitingItems('scheduled', { subscriptionRef: subscriptionId })}
      timezoneId={timezoneId}
      formatAmount={formatOwnAmount}
      header={intl.formatMessage({ id: 'JSX/Et', defaultMessage: 'Scheduled invoice items' })}
      footer={intl.formatMessage({
        id: 'PgcD0/',
        defaultMessage:
          'The invoice items for upcoming bookings that are not yet part of the current invoice. They will be automatically moved to the next invoice once the subscription advances into the period when these bookings occur.',
      })}
    />
  );
}

function SectionPendingItems({ owner }: { owner: { companyRef: string } | { membershipRef: string } }) {
  const intl = useIntl();
  const { timezoneId } = useOrganization();
  return (
    <SectionBillItems
      items={useWaitingItems('pending', owner)}
      timezoneId={timezoneId}
      formatAmount={formatOwnAmount}
      header={intl.formatMessage({ id: 'G/uvFy', defaultMessage: 'Pending invoice items' })}
      footer={intl.formatMessage({
        id: 'MCfzaY',
        defaultMessage:
          'The invoice items manually created by an administrator when there is no active subscription. They remain unbilled until manually invoiced by an administrator.',
      })}
    />
  );
}

/** Without the second currency, whose exchange rate is only known once the item is invoiced. */
function formatOwnAmount(intl: AppIntl, { currencyCode, grossAmount }: BillItem): string {
  return formatMoney(intl, grossAmount, currencyCode);
}
