import type { ReactNode } from 'react';

import { ButtonsRowColumn } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { Button3Lines, type Button3LinesProps } from '#/components/list-buttons';
import type { Navigation } from '#/components/navigation';
import { getDateTimeConfig } from '#/rules/date-texts';
import { fillPath } from '#/rules/paths';
import { getPaymentPrice, getPaymentPriceDeprecated } from '#/rules/prices';
import type { Booking } from '#/rules/records/bookings';
import type { Payment } from '#/rules/records/payments';

import {
  getBookingPaymentDate,
  getPaymentMethod,
  getBookingPaymentMethod,
  getPaymentStatus,
  getBookingPaymentStatus,
} from './payment-labels';
import { ButtonPDF } from './receipt-button';

type Details = {
  footer?: ReactNode;
  /** Without it, rows don't open the invoice item or transaction. */
  navigation?: Pick<Navigation, 'navigate'>;
};

export function SectionPaymentDetails({ footer, navigation, payment }: Details & { payment: Payment }) {
  const intl = useIntl();
  const { createDate, invoiceItemRef, price, receiptPdfUrl, transactionRef } = payment;
  const open = () => {
    if (invoiceItemRef) {
      navigation?.navigate('ModalOrganizationInvoiceItemDetails', { billItemId: invoiceItemRef });
    }
    if (transactionRef) {
      navigation?.navigate('ModalOrganizationTransaction', {
        [transactionNames[price?.type ?? 'money']]: transactionRef,
      });
    }
  };
  return (
    <SectionPaid
      footer={footer}
      line1Text={getPaymentMethod({ intl, payment })}
      line2Text={getPaymentStatus({ intl, payment })}
      line3Text={intl.formatDate(createDate, getDateTimeConfig())}
      value={getPaymentPrice({ intl, payment })}
      transactionId={transactionRef}
      receiptUrl={receiptPdfUrl && fillPath(receiptPdfUrl, {}, { download: true })}
      onPress={navigation && (invoiceItemRef || transactionRef) ? open : undefined}
    />
  );
}

const transactionNames = {
  credits: 'transactionCreditsId',
  dayPasses: 'transactionDayPassId',
  money: 'transactionMoneyId',
};

/** Still needed: bookings have no `payment`, only these older fields. */
export function SectionPaymentDetailsDeprecated({
  footer,
  navigation,
  ...paid
}: Details & Pick<Booking, 'billItem' | 'paymentType' | 'transaction'>) {
  const intl = useIntl();
  const { billItem, paymentType, transaction } = paid;
  const { credits, money } = transaction ?? {};
  const open = () => {
    if (billItem) navigation?.navigate('ModalOrganizationInvoiceItemDetails', { billItemId: billItem.id });
    if (money?.id || credits?.id) {
      navigation?.navigate('ModalOrganizationTransaction', {
        transactionCreditsId: credits?.id,
        transactionMoneyId: money?.id,
      });
    }
  };
  return (
    <SectionPaid
      footer={footer}
      line1Text={getBookingPaymentMethod({ intl, ...paid })}
      line2Text={getBookingPaymentStatus({ intl, ...paid })}
      line3Text={getBookingPaymentDate({ intl, ...paid })}
      value={getPaymentPriceDeprecated({ intl, billItem, paymentType, transaction })}
      transactionId={money?.id}
      receiptUrl={money?.receiptPdfUrl}
      onPress={navigation && (billItem || money?.id || credits?.id) ? open : undefined}
    />
  );
}

export function SectionPaid({
  footer,
  isPaddingLeftAndroid = true,
  receiptUrl,
  transactionId,
  ...row
}: Pick<Button3LinesProps, 'line1Text' | 'line2Text' | 'line3Text' | 'onPress' | 'value'> & {
  footer?: ReactNode;
  receiptUrl: string | null | undefined;
  isPaddingLeftAndroid?: boolean;
  transactionId: string | null | undefined;
}) {
  const intl = useIntl();
  return (
    <SectionGroup
      header={intl.formatMessage({ id: 'NmK6zy', defaultMessage: 'Payment' })}
      footer={footer}
      isPaddingLeftAndroid={isPaddingLeftAndroid}
    >
      <Button3Lines {...row} isLabelWhole isPaddingLeftAndroid={isPaddingLeftAndroid} />
      {receiptUrl ? (
        <ButtonsRowColumn isPaddingLeftAndroid={isPaddingLeftAndroid}>
          <ButtonPDF filename={`${transactionId ?? ''}-${intl.locale}.pdf`} receiptPdfUrl={receiptUrl} />
        </ButtonsRowColumn>
      ) : null}
    </SectionGroup>
  );
}
