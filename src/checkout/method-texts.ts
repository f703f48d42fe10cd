import { getDateConfig } from '#/rules/date-texts';
import type { AppIntl, Message } from '#/rules/intl';
import { formatCredits, paymentTypeIsCredits, paymentTypeIsDayPasses } from '#/rules/prices';
import type { PaymentMethod } from '#/rules/records/checkout';
import type { PaymentType } from '#/rules/records/payments';

type MethodInputs = { intl: AppIntl; method: PaymentMethod; organizationId: string | undefined };

export function getMethodTexts({ intl, method, organizationId }: MethodInputs) {
  const { description, isDefault, isSaved, label, type } = method;
  const typeLabel = typeLabels[type];
  if (typeLabel) {
    return {
      label: intl.formatMessage(typeLabel),
      description: getOrigin({ intl, method, organizationId }),
      value: getBalance(method),
    };
  }
  if (isSaved) {
    const defaultLabel = isDefault && intl.formatMessage({ id: 'lKv8ex', defaultMessage: 'Default' });
    return { label: label ?? '', description: joinParts([description, defaultLabel]) };
  }
  return type === 'PAYMENT_TYPE_EXTERNAL'
    ? { label: intl.formatMessage({ id: 'QG6+rR', defaultMessage: 'External' }) }
    : { label: intl.formatMessage({ id: 'L3WVIm', defaultMessage: 'New payment method' }), description };
}

function getOrigin({ intl, method, organizationId }: MethodInputs): string {
  const { organizationRef, organizationTitle, scheduleDate, timezoneId, type } = method;
  const hasBalance = paymentTypeIsCredits(type) || paymentTypeIsDayPasses(type);
  return joinParts([
    scheduleDate &&
      intl.formatMessage(
        { id: 'pO/lPX', defaultMessage: 'Scheduled for {date}' },
        { date: intl.formatDate(scheduleDate, getDateConfig(timezoneId ?? undefined)) },
      ),
    hasBalance && organizationRef !== organizationId && organizationTitle,
  ]);
}

function getBalance({ balance, scheduleDate, type }: PaymentMethod): string | undefined {
  if (scheduleDate) return undefined;
  if (paymentTypeIsCredits(type)) return formatCredits(balance ?? 0);
  return paymentTypeIsDayPasses(type) && balance ? String(balance) : undefined;
}

export function joinParts(parts: (string | false | null | undefined)[]): string {
  return parts.filter(Boolean).join(' • ');
}

const typeLabels: Partial<Record<PaymentType, Message>> = {
  PAYMENT_TYPE_FREE: { id: 'tf1lIh', defaultMessage: 'Free' },
  PAYMENT_TYPE_CREDITS_PERSONAL: { id: 'N9bpdD', defaultMessage: 'Personal credits' },
  PAYMENT_TYPE_CREDITS_COMPANY: { id: '6MJW+7', defaultMessage: 'Company credits' },
  PAYMENT_TYPE_DAY_PASSES_PERSONAL: { id: 'aVxKkL', defaultMessage: 'Personal day passes' },
  PAYMENT_TYPE_DAY_PASSES_COMPANY: { id: 'd9lFN2', defaultMessage: 'Company day passes' },
  PAYMENT_TYPE_USER_BILL: { id: 'u/F09G', defaultMessage: 'Personal invoice' },
  PAYMENT_TYPE_CHARGE_CARD: { id: 'PyFyD8', defaultMessage: 'Company invoice' },
};
