import { ButtonPDF } from '#/checkout/public';
import { HeaderForClosableModals } from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SectionGroup } from '#/components/layout';
import { Button3Lines } from '#/components/list-buttons';
import { ListItemLabelValue } from '#/components/list-items';
import { ModalBodySections } from '#/components/modal-bodies';
import { useRoute } from '#/components/navigation';
import { TitleValueDescription } from '#/components/page-heads';
import { UserLink } from '#/components/profile-links';
import {
  getTransactionCreditsType,
  getTransactionDayPassesType,
  isTransactionCredits,
  isTransactionDayPasses,
} from '#/rules/balance-transactions';
import { getDateTimeConfig } from '#/rules/date-texts';
import { formatCredits, formatDayPasses, formatMoney } from '#/rules/prices';
import type {
  MoneyRefund,
  TransactionCredits,
  TransactionDayPasses,
  TransactionMoney,
} from '#/rules/records/transactions';
import {
  getPaymentCategoryTranslated,
  getSettlementText,
  getTransactionMethod,
  getTransactionMoneyStatusTranslationNew,
  getTransactionMoneyTypeTranslation,
} from '#/rules/transactions';
import { withMiddlewareLoginRequired } from '#/shell/login-required';
import { useTrackMixpanelPageViewedEvent } from '#/shell/page-viewed';

import { ButtonsRowCenteredWrap } from './invoice-rows';
import { describeCreator, ListItemLabelValueDiscount, TransactionDetails } from './purchase-details';
import { BodyWithFetch } from './record-body';

type AnyTransaction = TransactionCredits | TransactionDayPasses | TransactionMoney;

declare module '#/components/navigation' {
  interface ModalParams {
    ModalOrganizationTransaction:
      | { transaction: AnyTransaction }
      | { transactionCreditsId?: string; transactionDayPassId?: string; transactionMoneyId?: string };
  }
}

export const ModalOrganizationTransaction = withMiddlewareLoginRequired(TransactionModal);

function TransactionModal() {
  const intl = useIntl();
  useTrackMixpanelPageViewedEvent({ page: 'Transaction' });
  return (
    <>
      <HeaderForClosableModals
        titleText={intl.formatMessage({ id: '1+ROfp', defaultMessage: 'Transaction' })}
      />
      <BodyTransaction />
    </>
  );
}

function BodyTransaction() {
  const { transaction, transactionCreditsId, transactionDayPassId, transactionMoneyId } = useRoute<{
    transaction?: AnyTransaction;
    transactionCreditsId?: string;
    transactionDayPassId?: string;
    transactionMoneyId?: string;
  }>().params;
  if (transaction) {
    if (isTransactionCredits(transaction)) return <BodyTransactionCredits transaction={transaction} />;
    if (isTransactionDayPasses(transaction)) return <BodyTransactionDayPasses transaction={transaction} />;
    return <BodyTransactionMoney transaction={transaction} />;
  }
  if (transactionCreditsId) {
    return (
      <BodyWithFetch<TransactionCredits> id={transactionCreditsId} name="transactionCredits">
        {(record) => <BodyTransactionCredits transaction={record} />}
      </BodyWithFetch>
    );
  }
  if (transactionDayPassId) {
    return (
      <BodyWithFetch<TransactionDayPasses> id={transactionDayPassId} name="transactionDayPasses">
        {(record) => <BodyTransactionDayPasses transaction={record} />}
      </BodyWithFetch>
    );
  }
  return transactionMoneyId ? (
    <BodyWithFetch<TransactionMoney> id={transactionMoneyId} name="transaction">
      {(record) => <BodyTransactionMoney transaction={record} />}
    </BodyWithFetch>
  ) : null;
}

function BodyTransactionCredits({ transaction }: { transaction: TransactionCredits }) {
  const intl = useIntl();
  const { amount, company, companyRef, discounts } = transaction;
  const companyMethod = company?.title
    ? intl.formatMessage({ id: 'Rm8OV8', defaultMessage: '{company} credits' }, { company: company.title })
    : intl.formatMessage({ id: '6MJW+7', defaultMessage: 'Company credits' });
  return (
    <ModalBodySections>
      <TitleValueDescription
        value={formatCredits(Math.abs(amount))}
        description={getTransactionCreditsType({ intl, transaction })}
      />
      <SectionGroup footer={describeCreator(transaction)}>
        <ListItemDate date={transaction.date} />
        <ListItemMethod
          method={
            companyRef
              ? companyMethod
              : intl.formatMessage({ id: 'N9bpdD', defaultMessage: 'Personal credits' })
          }
        />
        <ListItemsState transaction={transaction} />
        <ListItemLabelValueDiscount discounts={discounts} />
      </SectionGroup>
      <TransactionDetails purchased={transaction} />
    </ModalBodySections>
  );
}

function BodyTransactionDayPasses({ transaction }: { transaction: TransactionDayPasses }) {
  const intl = useIntl();
  return (
    <ModalBodySections>
      <TitleValueDescription
        value={formatDayPasses({ dayPasses: Math.abs(transaction.amount), intl })}
        description={getTransactionDayPassesType({ intl, transaction })}
      />
      <SectionGroup footer={describeCreator(transaction)}>
        <ListItemDate date={transaction.date} />
        <ListItemsState transaction={transaction} />
      </SectionGroup>
      <TransactionDetails purchased={transaction} />
    </ModalBodySections>
  );
}

function BodyTransactionMoney({ transaction }: { transaction: TransactionMoney }) {
  const intl = useIntl();
  const {
    amount,
    currency,
    discounts,
    dispute,
    errorDescription,
    id,
    paymentCategory,
    receiptPdfUrl,
    refunds,
  } = transaction;
  return (
    <ModalBodySections>
      <TitleValueDescription
        value={formatMoney(intl, amount, currency)}
        description={getTransactionMoneyTypeTranslation({ intl, transaction })}
      />
      {receiptPdfUrl ? (
        <SectionGroup>
          <ButtonsRowCenteredWrap>
            <ButtonPDF
              eventName="Receipt PDF Opened"
              filename={`${id}-${intl.locale}.pdf`}
              receiptPdfUrl={receiptPdfUrl}
            />
          </ButtonsRowCenteredWrap>
        </SectionGroup>
      ) : null}
      <SectionGroup
        footer={describeCreator(transaction)}
        footerError={
          errorDescription &&
          intl.formatMessage(
            {
              id: 'sxoK4/',
              defaultMessage: '{integration} returned the following error: "{error}"',
            },
            {
              integration: getPaymentCategoryTranslated({ intl, paymentCategory }),
              error: errorDescription,
            },
          )
        }
      >
        <ListItemDate date={transaction.date} />
        <ListItemMethod method={getTransactionMethod(intl, transaction)} />
        <ListItemStatus status={getSettlementText({ ...transaction, intl, status: transaction.status })} />
        <ListItemLabelValueDiscount discounts={discounts} />
      </SectionGroup>
      {dispute ? (
        <SectionGroup header={intl.formatMessage({ id: 'W8Sk8J', defaultMessage: 'Dispute' })}>
          <ListItemDate date={dispute.createDate} />
        </SectionGroup>
      ) : null}
      {refunds?.length ? (
        <SectionGroup header={intl.formatMessage({ id: 'pXQSzm', defaultMessage: 'Refunds' })}>
          {refunds.map((refund, index) => (
            <ButtonRefund key={index} refund={refund} />
          ))}
        </SectionGroup>
      ) : null}
      <TransactionDetails purchased={transaction} />
    </ModalBodySections>
  );
}

function ButtonRefund({ refund }: { refund: MoneyRefund }) {
  const intl = useIntl();
  const { amount, createDate, currencyCode, initiator, userCreator } = refund;
  const isByGateway = initiator === 'stripe';
  return (
    <Button3Lines
      isPaddingLeftAndroid
      line1Text={formatMoney(intl, amount, currencyCode)}
      line2Text={createDate && intl.formatDate(createDate, getDateTimeConfig())}
      line3Text={
        isByGateway
          ? intl.formatMessage({ id: 'y8kjdE', defaultMessage: 'Initiated via Stripe' })
          : userCreator && <UserLink user={userCreator} />
      }
    />
  );
}

function ListItemDate({ date }: { date: string | null | undefined }) {
  const intl = useIntl();
  return (
    <ListItemLabelValue
      iconLeftNameAndroid="event"
      label={intl.formatMessage({ id: 'P7PLVj', defaultMessage: 'Date' })}
      value={date ? intl.formatDate(date, getDateTimeConfig()) : ''}
    />
  );
}

function ListItemMethod({ method }: { method: string }) {
  const intl = useIntl();
  return (
    <ListItemLabelValue
      iconLeftNameAndroid="payment"
      label={intl.formatMessage({ id: 'W+1MOm', defaultMessage: 'Method' })}
      value={method}
    />
  );
}

function ListItemStatus({ status }: { status: string | undefined }) {
  const intl = useIntl();
  return (
    <ListItemLabelValue
      isPaddingLeftAndroid
      label={intl.formatMessage({ id: 'tzMNF3', defaultMessage: 'Status' })}
      value={status ?? ''}
    />
  );
}

function ListItemsState({ transaction }: { transaction: TransactionCredits | TransactionDayPasses }) {
  const intl = useIntl();
  const { scheduleDate, status, timezoneId } = transaction;
  return (
    <>
      <ListItemStatus status={getTransactionMoneyStatusTranslationNew({ intl, status })} />
      {scheduleDate ? (
        <ListItemLabelValue
          isPaddingLeftAndroid
          label={intl.formatMessage({ id: 'NfIrYa', defaultMessage: 'Scheduled for' })}
          value={intl.formatDate(scheduleDate, getDateTimeConfig(timezoneId))}
        />
      ) : null}
    </>
  );
}
