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
  /** Keeps the payment method during a purchase, whatever the price's responses offer meanwhile. */
  holdMethod: <Result>(buy: () => Promise<Result>) => Promise<Result>;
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
 * to price yet. Each different response resets the payment method to the default.
 */
export function useQuote<Answer extends CheckoutQuote<unknown>>({
  getPath,
  choose = (paymentMethods) => getPaymentMethodDefault({ paymentMethods }),
}: {
  getPath: (promocode: string | undefined) => string | undefined;
  choose?: (paymentMethods: PaymentMethod[]) => PaymentMethod | undefined;
}): Quote<Answer> {
  const [code, setCode] = useState('');
  const [text, setText] = useState('');
  const path = getPath(code || undefined);
  const { answer, error, ...query } = useQuoteAnswer<Answer>(path);
  const paymentMethods = (!error && answer?.paymentMethods) || [];
  const offer = JSON.stringify([path, paymentMethods]);
  const [pick, setPick] = useState<{ method: PaymentMethod; offer: string }>();
  const [held, setHeld] = useState<PaymentMethod>();
  const method = held ?? (pick?.offer === offer ? pick.method : choose(paymentMethods));
  return {
    path: getPath(undefined),
    ...query,
    confirmPrice: () => query.confirmPrice(method),
    answer,
    error,
    paymentMethods,
    method,
    pickMethod: (picked) => setPick({ method: picked, offer }),
    async holdMethod(buy) {
      setHeld(method);
      try {
        return await buy();
      } finally {
        setHeld(undefined);
      }
    },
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
