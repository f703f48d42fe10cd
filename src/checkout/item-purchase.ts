import { useState } from 'react';

import type { AppIntl, Message } from '#/rules/intl';
import { formatCredits, formatMoney, getPriceWithTaxes } from '#/rules/prices';
import { isBalanceTooLow } from '#/rules/purchase-limits';
import type { CheckoutQuote, ItemPrice } from '#/rules/records/checkout';
import type { Organization } from '#/rules/records/locations';
import type { BillingIdentity as Identity } from '#/rules/records/memberships';
import type { Payment } from '#/rules/records/payments';
import { useSWRMembershipInOrganization } from '#/shell/queries';

import { fillBillingIdentity } from './billing-identity';
import { useCheckout } from './checkout';
import { getAmountDue, getPaymentBody, isItemPaymentMethod } from './payment-methods';
import { useQuote, type Quote } from './quote';

export type ItemQuote = Quote<CheckoutQuote<ItemPrice>>;
type Item = { payment?: Payment | null };
type Options<Bought> = Parameters<typeof useCheckout<Bought>>[0];

export function useItemPurchase<Bought extends Item>({
  getPath,
  organization,
  post,
  ...purchase
}: Pick<Options<Bought>, 'findPaid' | 'moves' | 'onAnswer' | 'onResult' | 'refusals' | 'what'> & {
  getPath: (promocode: string | undefined) => string;
  organization: Organization;
  post: (bill: { membership?: Identity; payment: ReturnType<typeof getPaymentBody> }) => Promise<Bought>;
}) {
  const { isNewcomer } = useSWRMembershipInOrganization({ organizationId: organization.id });
  const [value, setValue] = useState(() => fillBillingIdentity());
  const quote = useQuote<CheckoutQuote<ItemPrice>>({ accepts: isItemPaymentMethod, getPath });
  const { answer, method } = quote;
  const money = answer?.price?.money;
  const checkout = useCheckout<Bought>({
    ...purchase,
    quote,
    amount: money?.grossAmount,
    begin: { currency: money?.currencyCode, items: [], value: money?.grossAmount },
    post: (isDirect) =>
      post({
        membership: isNewcomer ? value : undefined,
        payment: method && getPaymentBody({ method, promocode: answer?.promocode, isDirect }),
      }),
    getPaymentPath: ({ payment }) => payment?.request?.url,
    getPaid({ payment }) {
      const paid = payment?.price?.money;
      return (
        paid && { id: payment.transactionRef, currencyCode: paid.currencyCode, amount: paid.grossAmount }
      );
    },
  });
  const onChange = (changes: Identity) => setValue((before) => ({ ...before, ...changes }));
  const identity = isNewcomer ? { value, onChange } : undefined;
  return { checkout, identity, quote };
}

export function canPayItem({
  intl,
  purchase,
  quote,
}: {
  intl: AppIntl;
  purchase: 'ticket' | 'order';
  quote: ItemQuote;
}): boolean {
  const { answer, method } = quote;
  return (
    getAmountDue({ intl, method, price: answer?.price }) !== undefined &&
    !isBalanceTooLow({ paymentMethodSelected: method, price: answer?.price, purchase })
  );
}

export function getItemPriceDescription({
  intl,
  price,
  texts,
}: {
  intl: AppIntl;
  price: ItemPrice | null | undefined;
  texts: Record<'both' | 'credits' | 'money', Message>;
}): string | undefined {
  const credits = price?.credits?.enabled === false ? undefined : price?.credits;
  const money = price?.money?.enabled === false ? undefined : price?.money;
  const priceCredits = credits && formatCredits(credits.unitAmount);
  const priceLabel = money && formatMoney(intl, money.unitAmount, money.currencyCode);
  const priceMoney =
    priceLabel &&
    getPriceWithTaxes({
      ...money,
      intl,
      priceLabel,
      taxEnabled: money.taxRate != null,
    });
  const text = priceCredits && priceMoney ? texts.both : priceCredits ? texts.credits : texts.money;
  return priceCredits || priceMoney ? intl.formatMessage(text, { priceCredits, priceMoney }) : undefined;
}
