import { useState } from 'react';

import type { CheckoutQuote, PaymentMethod } from '#/rules/records/checkout';

import { getPaymentMethodDefault } from './payment-methods';
import { useQuoteAnswer } from './queries';

/** What a purchase costs, how the member wants to pay for it, and the promo code. */
export type Quote<Answer extends CheckoutQuote<unknown> = CheckoutQuote<unknown>> = {
  /** Where it is asked for, without a promo code: what is bought, and how much of it. */
  path: string | undefined;
  /** Of the present choice; nothing while it is on its way. */
  answer: Answer | undefined;
  error: unknown;
  /** Also while it is asked for again: the price may change. */
  isLoading: boolean;
  /** Asks for it again. */
  retry: () => void;
  /** Fails where the chosen way to pay takes another sum by now. */
  confirmPrice: () => Promise<void>;
  paymentMethods: PaymentMethod[];
  method: PaymentMethod | undefined;
  pickMethod: (method: PaymentMethod) => void;
  promocode: {
    text: string;
    change: (text: string) => void;
    /** Asks for the price with the typed code. Answers whether that is a new one. */
    apply: () => boolean;
    isRefused: boolean;
  };
};

/**
 * Asks for the price whenever the path changes. It is given the promo code as typed; without a path there is nothing
 * to price yet. The member's pick of a payment method holds until others are offered.
 */
export function useQuote<Answer extends CheckoutQuote<unknown>>({
  getPath,
  choose = (paymentMethods) => getPaymentMethodDefault({ paymentMethods }),
}: {
  getPath: (promocode: string | undefined) => string | undefined;
  choose?: (paymentMethods: PaymentMethod[]) => PaymentMethod | undefined;
}): Quote<Answer> {
  const [text, setText] = useState('');
  const [code, setCode] = useState('');
  const { answer, error, ...query } = useQuoteAnswer<Answer>(getPath(code || undefined));
  const paymentMethods = (!error && answer?.paymentMethods) || [];
  const offer = paymentMethods.map(({ id }) => id).join();
  const [pick, setPick] = useState<{ id: string; offer: string }>();
  const method =
    pick?.offer === offer ? paymentMethods.find(({ id }) => id === pick.id) : choose(paymentMethods);
  return {
    path: getPath(undefined),
    ...query,
    confirmPrice: () => query.confirmPrice(method),
    answer,
    error,
    paymentMethods,
    method,
    pickMethod: ({ id }) => setPick({ id, offer }),
    promocode: {
      text,
      change: setText,
      apply() {
        setCode(text);
        return text !== code;
      },
      isRefused: code !== '' && answer !== undefined && !answer.promocode,
    },
  };
}
