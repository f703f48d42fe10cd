import { useState } from 'react';

import { useUnsent } from '#/components/unsent';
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
  /** Around what buys: a form that was left meanwhile comes back with its promo code and way to pay. */
  keep: <Result>(request: () => Promise<Result>) => Promise<Result>;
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
  const { earlier, send } = useUnsent<{ code: string; pick?: Choice }>('price');
  const [code, setCode] = useState(earlier?.code ?? '');
  const [text, setText] = useState(code);
  const { answer, error, ...query } = useQuoteAnswer<Answer>(getPath(code || undefined));
  const paymentMethods = (!error && answer?.paymentMethods) || [];
  const offer = paymentMethods.map(({ id }) => id).join();
  const [pick, setPick] = useState(earlier?.pick);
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
    keep: (request) => send({ code, pick }, request),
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

/** A way to pay, out of those that were offered. */
type Choice = { id: string; offer: string };
