import { getDateTimeConfig } from '#/rules/date-texts';
import type { AppIntl, Message } from '#/rules/intl';
import type { Booking } from '#/rules/records/bookings';
import type { Payment } from '#/rules/records/payments';
import {
  getPaymentCategoryTranslated,
  getSettlementText,
  getTransactionMoneyStatusTranslation,
  getTransactionMoneyStatusTranslationNew,
} from '#/rules/transactions';

import { joinParts } from './method-texts';

export function getPaymentMethod({
  intl,
  payment: { method },
}: {
  intl: AppIntl;
  payment: Pick<Payment, 'method'>;
}): string {
  const getText = (kind: keyof typeof payerTexts) => {
    const customer = method?.[kind]?.customer;
    return getPayerText(intl, kind, customer?.type === 'company' ? customer : undefined);
  };
  switch (method?.type) {
    case 'invoice':
      return getText('invoice');
    case 'credits':
      return getText('credits');
    case 'dayPasses':
      return getText('dayPasses');
    case 'external':
      return getPaymentCategoryTranslated({ intl, paymentCategory: method.type });
    case 'paymentGateway':
      return (
        method.paymentGateway?.label || getPaymentCategoryTranslated({ intl, paymentCategory: method.type })
      );
    default:
      return intl.formatMessage(free);
  }
}

type DeprecatedPayment = { intl: AppIntl } & Pick<Booking, 'billItem' | 'paymentType' | 'transaction'>;

export function getBookingPaymentMethod({
  billItem,
  intl,
  paymentType,
  transaction,
}: DeprecatedPayment): string {
  const { credits, dayPasses, money } = transaction ?? {};
  switch (paymentType) {
    case 'PAYMENT_TYPE_CHARGE_CARD':
      return getPayerText(intl, 'invoice', billItem?.company ?? {});
    case 'PAYMENT_TYPE_USER_BILL':
      return getPayerText(intl, 'invoice');
    case 'PAYMENT_TYPE_CREDITS_COMPANY':
      return joinParts([
        getPayerText(intl, 'credits', credits?.company ?? {}),
        credits?.company?.organization?.title,
      ]);
    case 'PAYMENT_TYPE_CREDITS_PERSONAL':
      return joinParts([getPayerText(intl, 'credits'), credits?.membership?.organization?.title]);
    case 'PAYMENT_TYPE_DAY_PASSES_COMPANY':
      return getPayerText(intl, 'dayPasses', dayPasses?.company ?? {});
    case 'PAYMENT_TYPE_DAY_PASSES_PERSONAL':
      return getPayerText(intl, 'dayPasses');
    case 'PAYMENT_TYPE_EXTERNAL':
      return getPaymentCategoryTranslated({ intl, paymentCategory: 'external' });
    default:
      if (money?.paymentCategory !== 'paymentGateway') return intl.formatMessage(free);
      return (
        money.paymentMethodLabel ||
        getPaymentCategoryTranslated({ intl, paymentCategory: money.paymentCategory })
      );
  }
}

export function getPaymentStatus({
  intl,
  payment: { dispute, price, refunds, status },
}: {
  intl: AppIntl;
  payment: Pick<Payment, 'dispute' | 'price' | 'refunds' | 'status'>;
}): string | undefined {
  return getSettlementText({
    intl,
    amount: price?.money?.grossAmount ?? 0,
    dispute,
    refunds: price?.money && refunds?.money?.map(({ grossAmount }) => ({ amount: grossAmount })),
    status,
  });
}

/** A refund counts before the dispute that led to it. */
export function getBookingPaymentStatus({
  billItem,
  intl,
  transaction,
}: Omit<DeprecatedPayment, 'paymentType'>): string | undefined {
  const { credits, dayPasses, money, refunds } = transaction ?? {};
  if (money) {
    const { amount, dispute, status } = money;
    return getSettlementText({ amount, dispute: refunds?.length ? null : dispute, intl, refunds, status });
  }
  const balance = credits ?? dayPasses;
  if (balance) return getTransactionMoneyStatusTranslationNew({ intl, status: balance.status });
  return billItem && !transaction
    ? getTransactionMoneyStatusTranslation({ intl, status: 'APPROVED' })
    : undefined;
}

export function getBookingPaymentDate({
  billItem,
  intl,
  transaction,
}: Omit<DeprecatedPayment, 'paymentType'>): string {
  const { credits, dayPasses, money } = transaction ?? {};
  const scheduled = [credits, dayPasses].find((balance) => balance?.scheduleDate);
  if (scheduled) {
    return intl.formatMessage(
      { id: 'pO/lPX', defaultMessage: 'Scheduled for {date}' },
      { date: intl.formatDate(scheduled.scheduleDate, getDateTimeConfig(scheduled.timezoneId)) },
    );
  }
  return intl.formatDate((billItem ?? money ?? credits ?? dayPasses)?.createDate, getDateTimeConfig());
}

const free: Message = { id: 'tf1lIh', defaultMessage: 'Free' };

const payerTexts: Record<
  'invoice' | 'credits' | 'dayPasses',
  Record<'named' | 'unnamed' | 'personal', Message>
> = {
  invoice: {
    named: { id: 'fgKjE6', defaultMessage: '{company} invoice' },
    unnamed: { id: 'PyFyD8', defaultMessage: 'Company invoice' },
    personal: { id: 'u/F09G', defaultMessage: 'Personal invoice' },
  },
  credits: {
    named: { id: 'Rm8OV8', defaultMessage: '{company} credits' },
    unnamed: { id: '6MJW+7', defaultMessage: 'Company credits' },
    personal: { id: 'N9bpdD', defaultMessage: 'Personal credits' },
  },
  dayPasses: {
    named: { id: 'F2OCMt', defaultMessage: '{company} day passes' },
    unnamed: { id: 'd9lFN2', defaultMessage: 'Company day passes' },
    personal: { id: 'aVxKkL', defaultMessage: 'Personal day passes' },
  },
};

/** Without a company, the member paid. */
function getPayerText(
  intl: AppIntl,
  kind: keyof typeof payerTexts,
  company?: { title?: string | null },
): string {
  const texts = payerTexts[kind];
  if (!company) return intl.formatMessage(texts.personal);
  return company.title
    ? intl.formatMessage(texts.named, { company: company.title })
    : intl.formatMessage(texts.unnamed);
}
