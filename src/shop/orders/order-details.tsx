import { ButtonsUnfinishedPayment, SectionPaymentDetails, useUnfinishedPayment } from '#/checkout/public';
import { ButtonDestructive } from '#/components/buttons';
import { useCancellation } from '#/components/confirmation';
import { SectionFooterDeleteNotice } from '#/components/delete-notice';
import { HeaderForClosableModals, useCloseModal } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup, TextWrapper } from '#/components/layout';
import { ListItemLabelValue } from '#/components/list-items';
import { ModalBodySections } from '#/components/modal-bodies';
import { useNavigation, useRoute } from '#/components/navigation';
import { ButtonProfile } from '#/components/profile-links';
import { TextUniversalSubhead } from '#/components/texts';
import { getNewRefundNotices, getNewRefundText } from '#/rules/cancellations';
import { getDateTimeConfig } from '#/rules/date-texts';
import { isStringTrimmedEmpty } from '#/rules/names';
import { getOrderStatusTranslated } from '#/rules/orders';
import type { ShopOrder } from '#/rules/records/shop';
import { getOrderFlags } from '#/rules/shop';
import { transactionMoneyStatusIsPendingNew } from '#/rules/transactions';
import { withMiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { useOrderChanges } from './queries';

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationShopOrderDetails: { order: ShopOrder };
  }
}

export const ModalOrganizationShopOrderDetails = withMiddlewareLoginRequired(OrderDetails);

function OrderDetails() {
  const intl = useIntl();
  const { order } = useRoute<{ order: ShopOrder }>().params;
  const { isCanceled } = getOrderFlags(order);
  useTrackMixpanelPageViewedEvent({ page: 'Order' });
  return (
    <>
      <HeaderForClosableModals titleText={intl.formatMessage({ id: 'XPruqs', defaultMessage: 'Order' })} />
      <ModalBodySections>
        <SectionsOrdered order={order} />
        <SectionsPayment order={order} />
        {isCanceled ? null : <SectionCancel order={order} />}
        {order.deleteDate ? (
          <SectionGroup footer={<SectionFooterDeleteNotice kind="order" record={order} />} />
        ) : null}
      </ModalBodySections>
    </>
  );
}

type OrderProps = { order: ShopOrder };

function SectionsOrdered({
  order: { comment, number, option, product, quantity, status, user },
}: OrderProps) {
  const intl = useIntl();
  return (
    <>
      <SectionGroup headerIsLarge header={[`#${number}`, product?.title].filter(Boolean).join(' ')}>
        {option ? (
          <ListItemLabelValue
            isPaddingLeftAndroid
            label={intl.formatMessage({
              id: 'suite-modal-organization-transaction-service-option-title',
              defaultMessage: 'Option',
            })}
            value={option.title ?? ''}
          />
        ) : null}
        <ListItemLabelValue
          isPaddingLeftAndroid
          label={intl.formatMessage({ id: 'qVGRIE', defaultMessage: 'Quantity' })}
          value={quantity}
        />
        {status ? (
          <ListItemLabelValue
            isPaddingLeftAndroid
            label={intl.formatMessage({ id: 'tzMNF3', defaultMessage: 'Status' })}
            value={getOrderStatusTranslated(intl, status)}
          />
        ) : null}
      </SectionGroup>
      {isStringTrimmedEmpty(comment) ? null : (
        <SectionGroup>
          <TextWrapper isPaddingLeftAndroid>
            <TextUniversalSubhead>{comment}</TextUniversalSubhead>
          </TextWrapper>
        </SectionGroup>
      )}
      {user ? (
        <SectionGroup header={intl.formatMessage({ id: 'sGT01a', defaultMessage: 'Buyer' })}>
          <ButtonProfile user={user} />
        </SectionGroup>
      ) : null}
    </>
  );
}

function SectionsPayment({ order }: OrderProps) {
  const intl = useIntl();
  const navigation = useNavigation();
  const close = useCloseModal();
  const { markPaid } = useOrderChanges(order);
  const { payment } = order;
  const { isCanceled, isPayable } = getOrderFlags(order);
  const unfinished = useUnfinishedPayment({
    moves: ['shop'],
    onPaid() {
      markPaid();
      close();
    },
    paidText: { id: 'HFhZ7m', defaultMessage: 'Order paid successfully.' },
  });
  if (!payment) return null;
  const notes = [
    !isCanceled &&
      transactionMoneyStatusIsPendingNew(payment) &&
      intl.formatMessage({
        id: 'PA4yYy',
        defaultMessage:
          'The order is pending and will be canceled in 15 minutes if the payment is not completed.',
      }),
    payment.refund && intl.formatMessage({ id: 'YZywgk', defaultMessage: 'The order is refunded' }),
  ];
  return (
    <>
      <SectionPaymentDetails
        footer={notes.filter(Boolean).join(' ')}
        navigation={navigation}
        payment={payment}
      />
      {isPayable ? (
        <SectionGroup>
          <ButtonsUnfinishedPayment payment={unfinished} request={payment.request} />
        </SectionGroup>
      ) : null}
    </>
  );
}

function SectionCancel({ order }: OrderProps) {
  const intl = useIntl();
  const { cancel } = useOrderChanges(order);
  const question = intl.formatMessage({
    id: 'VthNKg',
    defaultMessage: 'Are you sure you want to cancel this order?',
  });
  const { ask, isRunning } = useCancellation({
    title: intl.formatMessage({ id: '8fI5PB', defaultMessage: 'Cancel order' }),
    text: [question, getNewRefundText({ intl, payment: order.payment })].filter(Boolean).join(' '),
    failureText: 'The order was not canceled:',
    cancel: async () => getNewRefundNotices({ intl, payment: (await cancel()).payment }),
  });
  return (
    <SectionGroup
      footer={intl.formatMessage(
        { id: 'wZVl2a', defaultMessage: 'This order was made on {date}.' },
        { date: intl.formatDate(order.createDate, getDateTimeConfig()) },
      )}
    >
      <ButtonDestructive isDisabled={isRunning} onPress={ask} />
    </SectionGroup>
  );
}
