import { useState } from 'react';

import type { CheckoutQuote, PaymentMethod } from '#/rules/records/checkout';

import { getPaymentMethodDefault } from './payment-methods';
import { useQuoteAnswer } from './queries';

/** The price of a purchase, the selected payment method, and the promo code. */
export type Quote<Answer extends CheckoutQuote<unknown> = CheckoutQuote<unknown>> = {
  /** Path of the price, without the promo code. */
  path: string | undefined;
  /** Undefined while loading. */
  answer: Answer | undefined;
  error: unknown;
  /** Also during a refetch, since the price may change. */
  isLoading: boolean;
  retry: () => void;
  /** Refetches; throws if the price has changed. */
  confirmPrice: () => Promise<void>;
  paymentMethods: PaymentMethod[];
  method: PaymentMethod | undefined;
  pickMethod: (method: PaymentMethod) => void;
  /** Keeps the payment method while the form is locked, even if the quote changes. */
  lockMethod: (isLocked: boolean) => void;
  promocode: {
    text: string;
    change: (text: string) => void;
    /** Requests the price with the typed code. Returns whether the code is new. */
    apply: () => boolean;
    isRefused: boolean;
  };
};

/**
 * Requests the price whenever `getPath` returns a new path. A changed response resets the payment method to
 * the default.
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
  const offer = JSON.stringify([path, answer]);
  const [pick, setPick] = useState<{ method: PaymentMethod; offer: string }>();
  const [isLocked, setIsLocked] = useState(false);
  if (pick && pick.offer !== offer) setPick(isLocked ? { ...pick, offer } : undefined);
  const offered = paymentMethods.find(({ id }) => id === pick?.method.id);
  const method = offered ?? (isLocked ? pick?.method : undefined) ?? choose(paymentMethods);
  return {
    path: getPath(undefined),
    ...query,
    confirmPrice: () => query.confirmPrice(method),
    answer,
    error,
    paymentMethods,
    method,
    pickMethod: (picked) => setPick({ method: picked, offer }),
    lockMethod(willBeLocked) {
      setIsLocked(willBeLocked);
      if (willBeLocked && method) setPick({ method, offer });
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
