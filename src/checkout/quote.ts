import { useState } from 'react';

import type { CheckoutQuote, PaymentMethod } from '#/rules/records/checkout';

import { getPaymentMethodDefault } from './payment-methods';
import { useQuoteAnswer } from './queries';

export type Quote<Answer extends CheckoutQuote<unknown> = CheckoutQuote<unknown>> = {
  answer: Answer | undefined;
  error: unknown;
  /** Also during a refetch, since the price may change. */
  isLoading: boolean;
  retry: () => void;
  /** Refetches; throws if more would be charged than shown. */
  confirmPrice: () => Promise<void>;
  paymentMethods: PaymentMethod[];
  method: PaymentMethod | undefined;
  pickMethod: (method: PaymentMethod) => void;
  promocode: {
    text: string;
    change: (text: string) => void;
    /** Requests the price with the typed code. Returns whether the code is new. */
    apply: () => boolean;
    isRefused: boolean;
  };
};

export function useQuote<Answer extends CheckoutQuote<unknown>>({
  accepts = () => true,
  getPath,
}: {
  accepts?: (method: PaymentMethod) => boolean;
  getPath: (promocode: string | undefined) => string | undefined;
}): Quote<Answer> {
  const [code, setCode] = useState('');
  const [text, setText] = useState('');
  const path = getPath(code || undefined);
  const { answer, error, ...query } = useQuoteAnswer<Answer>(path);
  const paymentMethods = ((!error && answer?.paymentMethods) || []).filter(accepts);
  const [pick, setPick] = useState<{ id: string; path: string | undefined }>();
  if (pick && pick.path !== path) setPick(undefined);
  const method =
    paymentMethods.find(({ id }) => id === pick?.id) ?? getPaymentMethodDefault({ paymentMethods });
  return {
    ...query,
    answer,
    error,
    paymentMethods,
    method,
    confirmPrice: () => query.confirmPrice(method),
    pickMethod({ id }) {
      // A press doesn't blur the field on phones: a code applied later would undo the pick.
      setCode(text);
      setPick({ id, path: getPath(text || undefined) });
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
