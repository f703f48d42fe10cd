import { ButtonRoundUniversal, ButtonsRowColumn } from '#/components/buttons';
import { HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { ModalBodySections } from '#/components/modal-bodies';
import { useLinkTo, useRoute } from '#/components/navigation';
import { PageBodyNotLoaded } from '#/components/page-bodies';
import { TitleValueDescription } from '#/components/page-heads';
import { getDateTimeLongConfig } from '#/rules/date-texts';
import type { Message } from '#/rules/intl';
import { formatItemAmount, formatTwoCurrencies, getInvoiceItemTypeTranslated } from '#/rules/invoices';
import { fillPath } from '#/rules/paths';
import { formatMoney } from '#/rules/prices';
import type { BillItem } from '#/rules/records/invoices';
import { withMiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import {
  describeCreator,
  ListItemLabelValueDiscount,
  ListItemsSpan,
  TransactionDetails,
} from './purchase-details';
import { BodyWithFetch } from './record-body';

type Params = {
  billItem?: BillItem;
  billItemId?: string;
  timezoneId?: string;
};

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationInvoiceItemDetails: Params;
  }
}

export const ModalOrganizationInvoiceItemDetails = withMiddlewareLoginRequired(InvoiceItemDetails);

function InvoiceItemDetails() {
  const intl = useIntl();
  const { billItem, billItemId, timezoneId } = useRoute<Params>().params;
  useTrackMixpanelPageViewedEvent({ page: 'Invoice Item' });
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: 'D1AoZ/', defaultMessage: 'Invoice item' })}
      />
      {billItem ? (
        <BodyInvoiceItem billItem={billItem} timezoneId={timezoneId} />
      ) : billItemId ? (
        <BodyWithFetch<BillItem> id={billItemId} name="billItem">
          {(item) => <BodyInvoiceItem billItem={item} showLinks timezoneId={timezoneId} />}
        </BodyWithFetch>
      ) : (
        <PageBodyNotLoaded />
      )}
    </>
  );
}

type ItemProps = { billItem: BillItem; timezoneId?: string };

function BodyInvoiceItem({
  billItem,
  showLinks = false,
  timezoneId,
}: ItemProps & {
  showLinks?: boolean;
}) {
  const intl = useIntl();
  const { altCurrencyCode, altTaxAmount, createDate, currencyCode, discounts, taxAmount } = billItem;
  return (
    <ModalBodySections>
      <TitleValueDescription
        value={formatItemAmount(intl, billItem)}
        description={getInvoiceItemTypeTranslated({ billItem, intl })}
      />
      <SectionGroup footer={describeCreator(billItem)}>
        <ListItemLabelValue
          iconLeftNameAndroid="event"
          label={intl.formatMessage({ id: 'P7PLVj', defaultMessage: 'Date' })}
          value={createDate ? intl.formatDate(createDate, getDateTimeLongConfig(timezoneId)) : ''}
        />
        {taxAmount == null ? null : (
          <ListItemLabelValue
            isPaddingLeftAndroid
            label={intl.formatMessage({ id: 'wvOW0v', defaultMessage: 'Tax (incl.)' })}
            value={formatTwoCurrencies({
              intl,
              altAmount: altTaxAmount,
              altCurrencyCode,
              amount: taxAmount,
              currencyCode,
            })}
          />
        )}
        <ListItemLabelValueDiscount discounts={discounts} />
      </SectionGroup>
      <BillItemDetails billItem={billItem} timezoneId={timezoneId} />
      {showLinks ? <SectionLink billItem={billItem} /> : null}
    </ModalBodySections>
  );
}

function BillItemDetails({ billItem, timezoneId }: ItemProps) {
  const intl = useIntl();
  const { booking, currencyCode, custom, eventUser, order, plan, quantity } = billItem;
  if (custom) {
    return (
      <SectionGroup>
        <ListItemLabelValue
          isPaddingLeftAndroid
          label={intl.formatMessage({ id: 'invoice-item-title', defaultMessage: 'Name' })}
          value={custom.title ?? ''}
        />
        <ListItemLabelValue
          isPaddingLeftAndroid
          label={intl.formatMessage({ id: 'ITSq4J', defaultMessage: 'Unit price' })}
          value={formatMoney(intl, custom.unitAmount, currencyCode)}
        />
        <ListItemLabelValue
          isPaddingLeftAndroid
          label={intl.formatMessage({ id: 'qVGRIE', defaultMessage: 'Quantity' })}
          value={custom.quantity}
        />
      </SectionGroup>
    );
  }
  if (booking || eventUser || order || !plan) return <TransactionDetails purchased={billItem} />;
  return (
    <SectionGroup header={intl.formatMessage({ id: '43pPcn', defaultMessage: 'Plan details' })}>
      {plan.title ? (
        <ListItemLabelValue
          isPaddingLeftAndroid
          label={intl.formatMessage({ id: 'plan-name', defaultMessage: 'Name' })}
          value={plan.title}
        />
      ) : null}
      <ListItemsSpan startDate={plan.startDate} endDate={plan.endDate} timezoneId={timezoneId} />
      <ListItemLabelValue
        isPaddingLeftAndroid
        label={intl.formatMessage({ id: 'qVGRIE', defaultMessage: 'Quantity' })}
        value={quantity ?? ''}
      />
    </SectionGroup>
  );
}

function SectionLink({ billItem }: Pick<ItemProps, 'billItem'>) {
  const intl = useIntl();
  const linkTo = useLinkTo();
  const link = getLink(billItem);
  if (!link) return null;
  return (
    <SectionGroup>
      <ButtonsRowColumn isPaddingLeftAndroid>
        <ButtonRoundUniversal
          typeAndroid="filled-tonal"
          label={intl.formatMessage(link.label)}
          onPress={() => linkTo(link.path)}
        />
      </ButtonsRowColumn>
    </SectionGroup>
  );
}

function getLink({
  billRef,
  companyRef,
  membershipRef,
  organizationRef: organizationId,
  subscriptionRef,
}: BillItem): { label: Message; path: string } | undefined {
  const invoicePath = '/suite/organizations/:organizationId/membership/invoices/:billId';
  if (billRef) {
    return {
      label: { id: 'kKl0tx', defaultMessage: 'View invoice' },
      path: fillPath(invoicePath, { organizationId, billId: billRef }),
    };
  }
  if (subscriptionRef) {
    return {
      label: { id: 'eJSVzm', defaultMessage: 'View upcoming invoice' },
      path: fillPath(invoicePath, { organizationId, billId: 'upcoming' }, { subscriptionRef }),
    };
  }
  if (membershipRef) {
    return {
      label: { id: 'Ak+hr4', defaultMessage: 'View billing page' },
      path: fillPath('/suite/organizations/:organizationId/membership/member/billing', { organizationId }),
    };
  }
  if (companyRef) {
    return {
      label: { id: 'uv3lJJ', defaultMessage: 'View company billing page' },
      path: fillPath('/suite/organizations/:organizationId/membership/company/billing', { organizationId }),
    };
  }
  return undefined;
}
