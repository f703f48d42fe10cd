import { ButtonPDF, PageBodyPaymentFailed } from '#/checkout/public';
import { HeaderForPages } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { PageBodySections, SectionFooterCenter, SectionGroup } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { useRoute } from '#/components/navigation';
import { PageBodyError, PageBodyErrorNoPermission } from '#/components/page-bodies';
import { TitleValueDescription } from '#/components/page-heads';
import { usePullToRefresh, type RefreshProps } from '#/components/pull';
import { formatDate, getDateConfig, getDateTimeConfig } from '#/rules/date-texts';
import type { AppIntl } from '#/rules/intl';
import { formatTwoCurrencies, isInvoiceUnpaid, isInvoiceVisible } from '#/rules/invoices';
import { formatMoney } from '#/rules/prices';
import type { Bill, BillItem } from '#/rules/records/invoices';
import type { Membership } from '#/rules/records/memberships';
import { compareTexts, compareTitles } from '#/rules/text-order';
import { useOrganization } from '#/shell/location-loader';
import { PageBodyNoAccess } from '#/shell/no-access';
import { useSWRCompanyById, useSWRMembershipInOrganization } from '#/shell/queries';
import { PageBodyRecord } from '#/shell/record-page';

import { SectionBillItems } from './bill-items';
import { PayBar, SectionsInvoicePayment, useInvoicePayment } from './invoice-payment';
import { ButtonsRowCenteredWrap } from './invoice-rows';
import { getInvoicePath, getUpcomingInvoicePath, useInvoice } from './queries';

export function PageOrganizationMembershipInvoice() {
  const intl = useIntl();
  const { id: organizationId } = useOrganization();
  const { membership } = useSWRMembershipInOrganization({ organizationId });
  return (
    <>
      <HeaderForPages titleText={intl.formatMessage({ id: 'Ecfndm', defaultMessage: 'Invoice' })} />
      {membership ? <PageBodyInvoice membership={membership} /> : <PageBodyNoAccess />}
    </>
  );
}

function PageBodyInvoice({ membership }: { membership: Membership }) {
  const intl = useIntl();
  const { billId, subscriptionRef } = useRoute<{ billId: string; subscriptionRef?: string }>().params;
  const isUpcoming = billId === 'upcoming';
  const { billItems, query, upcomingItems } = useInvoice(
    isUpcoming ? getUpcomingInvoicePath(subscriptionRef) : getInvoicePath(billId),
  );
  const refreshing = usePullToRefresh(query.mutate);
  return (
    <PageBodyRecord
      query={query}
      errorText={{ id: 'KkB9tk', defaultMessage: "Couldn't show invoice items." }}
      notFound={
        <PageBodyError
          text={intl.formatMessage({
            id: 'LZm6Zj',
            defaultMessage: 'The invoice does not exist or was deleted.',
          })}
        />
      }
    >
      {(bill) => {
        if (!isInvoiceVisible(bill, membership)) return <PageBodyErrorNoPermission />;
        const items = [...upcomingItems, ...sortItems(billItems)];
        return bill.finalizeDate ? (
          <InvoiceIssued bill={bill} items={items} refreshing={refreshing} />
        ) : (
          <PageBodySections {...refreshing}>
            <TitleValueDescription
              value={formatMoney(intl, bill.amount, bill.currencyCode)}
              description={bill.title}
            />
            <SectionBillItems items={items} timezoneId={bill.timezoneId} />
            <SectionFooterCenter>
              {getUpcomingInvoiceFooterText({ bill, intl, invoiceIsUpcoming: isUpcoming })}
            </SectionFooterCenter>
            <SectionAlternativeCurrencyNote bill={bill} membership={membership} />
          </PageBodySections>
        );
      }}
    </PageBodyRecord>
  );
}

function sortItems(items: BillItem[]): BillItem[] {
  return [...items].sort(
    (a, b) => compareTexts(a.createDate ?? '', b.createDate ?? '') || compareTitles(a, b),
  );
}

type InvoiceProps = { bill: Bill; items: BillItem[] };

function InvoiceIssued({ bill, items, refreshing }: InvoiceProps & { refreshing: RefreshProps }) {
  const intl = useIntl();
  const payment = useInvoicePayment(bill);
  if (payment.isDeclined) {
    return <PageBodyPaymentFailed errorMessage={payment.errorMessage} onGoBack={payment.clear} />;
  }
  const { altCurrencyCode, appliedBalance, currencyCode, pdfUrl, title } = bill;
  return (
    <>
      <PageBodySections {...refreshing}>
        <TitleValueDescription value={formatTwoCurrencies({ ...bill, intl })} description={title} />
        {pdfUrl ? (
          <SectionGroup>
            <ButtonsRowCenteredWrap>
              <ButtonPDF
                label={{ id: 'fv3bh5', defaultMessage: 'View PDF' }}
                filename={`${title}-${intl.locale}.pdf`}
                receiptPdfUrl={pdfUrl}
              />
            </ButtonsRowCenteredWrap>
          </SectionGroup>
        ) : null}
        <SectionBillItems items={items} timezoneId={bill.timezoneId} />
        <SectionDates bill={bill} />
        {appliedBalance ? (
          <SectionGroup>
            <ListItemLabelValue
              label={intl.formatMessage({ id: 'IqFP14', defaultMessage: 'Applied balance' })}
              value={formatMoney(intl, Math.abs(appliedBalance), altCurrencyCode || currencyCode)}
            />
          </SectionGroup>
        ) : null}
        <SectionsInvoicePayment bill={bill} payment={payment} />
      </PageBodySections>
      {isInvoiceUnpaid(bill) ? <PayBar payment={payment} /> : null}
    </>
  );
}

function SectionDates({ bill: { dueDate, finalizeDate, timezoneId, voidDate } }: Pick<InvoiceProps, 'bill'>) {
  const intl = useIntl();
  const dateTime = getDateTimeConfig(timezoneId);
  return (
    <SectionGroup
      footer={
        voidDate &&
        intl.formatMessage(
          { id: 'e9zwHj', defaultMessage: 'This invoice was voided on {date}.' },
          { date: formatDate(intl, voidDate, dateTime) },
        )
      }
    >
      <ListItemLabelValue
        label={intl.formatMessage({ id: 'c3mXbd', defaultMessage: 'Issue date' })}
        value={finalizeDate && formatDate(intl, finalizeDate, dateTime)}
      />
      {dueDate ? (
        <ListItemLabelValue
          label={intl.formatMessage({ id: 'l3AfOI', defaultMessage: 'Due date' })}
          value={formatDate(intl, dueDate, getDateConfig(timezoneId))}
        />
      ) : null}
    </SectionGroup>
  );
}

function getUpcomingInvoiceFooterText({
  bill: { autoCreateDate, paymentMethod, timezoneId },
  intl,
  invoiceIsUpcoming,
}: {
  bill: Bill;
  intl: AppIntl;
  invoiceIsUpcoming: boolean;
}): string {
  const date =
    invoiceIsUpcoming && autoCreateDate
      ? formatDate(intl, autoCreateDate, getDateTimeConfig(timezoneId))
      : undefined;
  if (!paymentMethod) {
    return date
      ? intl.formatMessage(
          { id: 'zgRakE', defaultMessage: 'You will be notified on {date} when the invoice is issued.' },
          { date },
        )
      : intl.formatMessage({
          id: 'te2FLH',
          defaultMessage: 'You will be notified when the invoice is issued.',
        });
  }
  const card = paymentMethod.label ?? '';
  return date
    ? intl.formatMessage(
        {
          id: '/z4zZe',
          defaultMessage: 'Your {card} will be charged on {date} when the invoice is issued.',
        },
        { card, date },
      )
    : intl.formatMessage(
        { id: '5ugAHQ', defaultMessage: 'Your {card} will be charged when the invoice is issued.' },
        { card },
      );
}

function SectionAlternativeCurrencyNote({
  bill: { companyRef, membershipRef },
  membership,
}: {
  bill: Bill;
  membership: Membership;
}) {
  const intl = useIntl();
  const { currencyCode: baseCurrencyCode } = useOrganization();
  const { company } = useSWRCompanyById({ companyId: membership.companyRef ?? undefined });
  const altCurrency =
    (companyRef && company?.id === companyRef && company.altCurrency) ||
    (membershipRef === membership.id && membership.altCurrency);
  if (!altCurrency) return null;
  return (
    <SectionFooterCenter>
      {intl.formatMessage(
        {
          id: 'lHYp8l',
          defaultMessage:
            'This invoice will be issued in {currencyCode}. The current exchange rate is {exchangeRate} {currencyCode}/{baseCurrencyCode}.',
        },
        {
          baseCurrencyCode,
          currencyCode: altCurrency.currencyCode,
          exchangeRate: altCurrency.exchangeRate,
        },
      )}
    </SectionFooterCenter>
  );
}
