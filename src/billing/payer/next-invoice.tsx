import { SectionBillItems } from '#/billing/bill-items';
import { ButtonFullInvoice } from '#/billing/invoice-rows';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { SectionLoadError } from '#/components/page-bodies';
import type { AppIntl } from '#/rules/intl';
import { fillPath } from '#/rules/paths';
import { formatMoney } from '#/rules/prices';
import type { Bill, BillItem } from '#/rules/records/invoices';
import { useOrganization } from '#/shell/location-loader';

import type { Payer, useNextInvoice } from './queries';

/** What will be billed next, and what waits for a later invoice. */
export function SectionsNextInvoice({
  nextInvoice: { bill, error, pendingItems, retry, scheduledItems },
  payer: { record },
}: {
  nextInvoice: ReturnType<typeof useNextInvoice>;
  payer: Payer;
}) {
  const { id: organizationId, timezoneId } = useOrganization();
  const { organizationRef = organizationId, subscription } = record;
  return (
    <>
      {bill ? (
        <SectionUpcomingInvoice
          bill={bill}
          organizationId={organizationRef}
          subscriptionId={subscription?.id}
        />
      ) : null}
      {error ? (
        <SectionLoadError
          error={error}
          text={{ id: 'KkB9tk', defaultMessage: "Couldn't show invoice items." }}
          onRetry={retry}
        />
      ) : null}
      <SectionScheduledItems items={scheduledItems} timezoneId={timezoneId} />
      <SectionPendingItems items={pendingItems} timezoneId={timezoneId} />
    </>
  );
}

function SectionUpcomingInvoice({
  bill,
  organizationId,
  subscriptionId,
}: {
  bill: Bill;
  organizationId: string;
  subscriptionId: string | undefined;
}) {
  const intl = useIntl();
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

type Items = { items: BillItem[]; timezoneId: string | undefined };

function SectionScheduledItems(items: Items) {
  const intl = useIntl();
  return (
    <SectionBillItems
      {...items}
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

function SectionPendingItems(items: Items) {
  const intl = useIntl();
  return (
    <SectionBillItems
      {...items}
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

/** Only an invoice fixes the rate at which another currency is asked for. */
function formatOwnAmount(intl: AppIntl, { currencyCode, grossAmount }: BillItem): string {
  return formatMoney(intl, grossAmount, currencyCode);
}
