import { useState } from 'react';

import { useTask, type RefusalTexts } from '#/components/task';
import { logGABeginCheckoutEvent, logGAPurchaseEvent, type PaymentEvent } from '#/device/analytics';
import { useRefetchMoved, type Moved } from '#/shell/families';

import { usePayment, type PaymentState } from './payment';
import { isPaidDirectly } from './payment-methods';
import { usePurchaseMark } from './purchase-mark';
import { useIsCharged } from './queries';
import type { Quote } from './quote';

type Purchase<Answer> = {
  quote: Quote;
  /** Must be equal if the same is bought again, even if paid differently: the member is asked first. */
  what: object;
  /** The price in money. If it is 0, nothing is paid on the gateway's page. */
  amount: number | null | undefined;
  prepare?: () => Promise<unknown>;
  /** Unless `isDirect`, the payment follows on the gateway's page. */
  post: (isDirect: boolean) => Promise<Answer>;
  moves: Moved[];
  getPaymentPath: (answer: Answer) => string | null | undefined;
  /**
   * Asks the platform whether it was paid, if the gateway's page was closed without a result. If left out, the
   * transaction tells.
   */
  findPaid?: (answer: Answer) => Promise<boolean>;
  getPaid: (
    answer: Answer,
  ) => { id?: string | null; currencyCode: string; amount: number } | null | undefined;
  begin?: PaymentEvent;
  /** Called once the purchase is made, paid or not. */
  onAnswer?: (answer: Answer) => void;
  onResult?: (state: PaymentState, answer: Answer) => unknown;
  refusals?: RefusalTexts;
};

export type Checkout<Answer> = {
  /** Undefined while the form shows. It must not return after the purchase: members would buy twice. */
  state: PaymentState | undefined;
  errorMessage: string | undefined;
  isBuying: boolean;
  answer: Answer | undefined;
  buy: () => void;
  complete: (() => void) | undefined;
};

export function useCheckout<Answer>({
  quote,
  what,
  amount,
  prepare,
  post,
  moves,
  getPaymentPath,
  findPaid,
  getPaid,
  begin = { items: [] },
  onAnswer,
  onResult,
  refusals,
}: Purchase<Answer>): Checkout<Answer> {
  const payment = usePayment(moves);
  const { isRunning, run } = useTask('The purchase was not made:', refusals);
  const [made, setMade] = useState<Answer>();
  const refetchMoved = useRefetchMoved();
  const mark = usePurchaseMark(what);
  const isCharged = useIsCharged();

  const purchase = (isDirect: boolean) =>
    mark.buy({
      async prepare() {
        await quote.confirmPrice();
        await prepare?.();
        if (!isDirect) void logGABeginCheckoutEvent(begin);
      },
      async send() {
        const answer = await post(isDirect);
        if (!Object.values(answer ?? {}).some(Boolean)) throw new Error('The answer holds no purchase.');
        return answer;
      },
    });

  const logPurchase = (answer: Answer) => {
    const paid = getPaid(answer);
    if (paid) void logGAPurchaseEvent({ currency: paid.currencyCode, items: [], value: paid.amount });
  };

  const pay = (answer: Answer, { isAgain = false } = {}) => {
    const path = getPaymentPath(answer);
    mark.setPage(path);
    payment.open({
      path,
      findPaid: () => (findPaid ? findPaid(answer) : isCharged(getPaid(answer)?.id)),
      onResult(state) {
        // A closed page may have been paid, even if the platform doesn't know yet.
        if (state !== 'cancel') mark.settle();
        onResult?.(state, answer);
        if (state === 'success' && !isAgain) logPurchase(answer);
      },
    });
  };

  const buy = async () => {
    const { method, pickMethod, promocode } = quote;
    if (!method) return;
    // A press doesn't blur the field on phones: a code just typed has no price yet.
    if (promocode.apply()) {
      // The next press must not charge another method than this one.
      pickMethod(method);
      // Locks the button, or the second tap of a double tap would buy at a price that nobody has read.
      await run(() => new Promise((resolve) => setTimeout(resolve, 500)));
      return;
    }
    const isDirect = isPaidDirectly(method, amount);
    await run(async () => {
      const answer = await purchase(isDirect);
      setMade(answer);
      if (isDirect) refetchMoved(['money', ...moves]);
      onAnswer?.(answer);
      if (!isDirect) return pay(answer);
      mark.settle();
      payment.succeed();
      onResult?.('success', answer);
      if (method.isSaved) logPurchase(answer);
    });
  };

  return {
    state: payment.state,
    errorMessage: payment.errorMessage,
    isBuying: isRunning,
    answer: made,
    buy: () => void buy(),
    complete: made && getPaymentPath(made) ? () => pay(made, { isAgain: true }) : undefined,
  };
}
