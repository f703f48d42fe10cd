import type { AppIntl, Message } from './intl.ts';
import { isSameAmount, paymentTypeIsCredits, paymentTypeIsDayPasses } from './prices.ts';
import type { PaymentMethod } from './records/checkout.ts';
import { isCreditBalanceValid } from './validators.ts';

type Purchase = 'booking' | 'ticket' | 'order';

type Wanted = {
  paymentMethodSelected: PaymentMethod | null | undefined;
  price: { credits?: { amount: number } | null; dayPasses?: { amount: number } | null } | null | undefined;
  purchase: Purchase;
};

export function isBalanceTooLow({ paymentMethodSelected: method, price, purchase }: Wanted): boolean {
  const amount = method && getAmount(method, price);
  if (amount == null) return false;
  // Only bookings can be charged later.
  const scheduleDate = purchase === 'booking' ? method?.scheduleDate : undefined;
  const balance = method?.balance ?? 0;
  return !isCreditBalanceValid(isSameAmount(balance, amount) ? 0 : balance - amount, scheduleDate);
}

export function getSectionPaymentMethodTextError({
  intl,
  ...wanted
}: Wanted & { intl: AppIntl }): string | undefined {
  const { paymentMethodSelected: method, purchase } = wanted;
  if (!method || !isBalanceTooLow(wanted)) return undefined;
  const texts = shortageTexts[purchase];
  if (paymentTypeIsDayPasses(method.type)) return texts.dayPasses && intl.formatMessage(texts.dayPasses);

  const isCompany = method.type === 'PAYMENT_TYPE_CREDITS_COMPANY';
  if (method.isCreditsPurchaseAvailable) {
    return intl.formatMessage(isCompany ? texts.companyCanBuy : texts.memberCanBuy, {
      membership: intl.formatMessage({ id: 'wxFA74', defaultMessage: 'Membership' }),
      company: method.companyTitle,
      credits: intl.formatMessage({ id: 'wB/wXs', defaultMessage: 'Credits' }),
    });
  }
  const canManagerBuy = isCompany && method.isCreditsPurchaseAvailableByCompanyManager;
  return intl.formatMessage(canManagerBuy ? texts.managerCanBuy : texts.credits);
}

function getAmount({ type }: PaymentMethod, price: Wanted['price']): number | undefined {
  if (paymentTypeIsCredits(type)) return price?.credits?.amount;
  return paymentTypeIsDayPasses(type) ? price?.dayPasses?.amount : undefined;
}

type ShortageTexts = {
  companyCanBuy: Message;
  managerCanBuy: Message;
  memberCanBuy: Message;
  credits: Message;
  dayPasses?: Message;
};

const shortageTexts: Record<Purchase, ShortageTexts> = {
  booking: {
    companyCanBuy: {
      id: 'HBHJym',
      defaultMessage:
        'Not enough credits to make this booking. Purchase credits on {membership} > {company} > {credits} page or try a different payment method.',
    },
    managerCanBuy: {
      id: 'Sbf5DD',
      defaultMessage:
        'Not enough credits to make this booking. Ask your company manager to purchase credits or try a different payment method.',
    },
    memberCanBuy: {
      id: 'T/YXRX',
      defaultMessage:
        'Not enough credits to make this booking. Purchase credits on {membership} > {credits} page or try a different payment method.',
    },
    credits: {
      id: 'suite-modal-organization-bookings-booking-create-pay-with-validation-error',
      defaultMessage: 'Not enough credits to make this booking. Try a different payment method.',
    },
    dayPasses: {
      id: '2VnPHY',
      defaultMessage: 'Not enough day passes to make this booking. Try a different payment method.',
    },
  },
  ticket: {
    companyCanBuy: {
      id: 'SebbUN',
      defaultMessage:
        'Not enough credits to join the event. Purchase credits on {membership} > {company} > {credits} page or try a different payment method.',
    },
    managerCanBuy: {
      id: '+QHwya',
      defaultMessage:
        'Not enough credits to join the event. Ask your company manager to purchase credits or try a different payment method.',
    },
    memberCanBuy: {
      id: '6Vpgxg',
      defaultMessage:
        'Not enough credits to join the event. Purchase credits on {membership} > {credits} page or try a different payment method.',
    },
    credits: {
      id: 'DYAnl3',
      defaultMessage: 'Not enough credits to join the event. Try a different payment method.',
    },
  },
  order: {
    companyCanBuy: {
      id: 'HZBCXA',
      defaultMessage:
        'Not enough credits to get the product. Purchase credits on {membership} > {company} > {credits} page or try a different payment method.',
    },
    managerCanBuy: {
      id: 'J7Oms8',
      defaultMessage:
        'Not enough credits to get the product. Ask your company manager to purchase credits or try a different payment method.',
    },
    memberCanBuy: {
      id: '5TwJQj',
      defaultMessage:
        'Not enough credits to get the product. Purchase credits on {membership} > {credits} page or try a different payment method.',
    },
    credits: {
      id: '5HEWG2',
      defaultMessage: 'Not enough credits to get the product. Try a different payment method.',
    },
  },
};
