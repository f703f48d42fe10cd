import { useState } from 'react';

import { useTask, type RefusalTexts } from '#/components/task';
import { logGABeginCheckoutEvent, logGAPurchaseEvent, type PaymentEvent } from '#/device/analytics';
import { useRefetchMoved, type Moved } from '#/shell/families';

import { usePayment, type PaymentState } from './payment';
import { isPaidDirectly } from './payment-methods';
import { usePurchaseMark } from './purchase-mark';
import type { Quote } from './quote';

/** The parts that differ for each kind of purchase. */
type Purchase<Answer> = {
  quote: Quote;
  /** What is bought, however it is paid: a second card would buy it twice. */
  what: object;
  /** The price in money, with taxes. */
  amount: number | null | undefined;
  /** Must succeed before `post`. */
  prepare?: () => Promise<unknown>;
  /** Sends the purchase. Without `isDirect`, the payment follows on the gateway's page. */
  post: (isDirect: boolean) => Promise<Answer>;
  /** Refetched besides "money". */
  moves: Moved[];
  /** Path of the gateway's page, if something is due. */
  getPaymentPath: (answer: Answer) => string | null | undefined;
  /** Looks up whether it was paid before the gateway's page was closed. */
  findPaid?: (answer: Answer) => Promise<boolean>;
  /** The amount paid, for the analytics. */
  getPaid: (answer: Answer) => { currencyCode: string; amount: number } | null | undefined;
  /** Analytics event before the gateway's page opens. */
  begin?: PaymentEvent;
  /** Called once the purchase is made, paid or not. */
  onAnswer?: (answer: Answer) => void;
  /** Called with the result of the payment. */
  onResult?: (state: PaymentState, answer: Answer) => unknown;
  refusals?: RefusalTexts;
};

export type Checkout<Answer> = {
  /** Undefined while the form shows. After the purchase's response the form never returns. */
  state: PaymentState | undefined;
  errorMessage: string | undefined;
  /** The purchase's request is running. */
  isBuying: boolean;
  /** Response to the purchase. */
  answer: Answer | undefined;
  buy: () => void;
  /** Reopens the gateway's page of an unfinished payment. */
  complete: (() => void) | undefined;
};

/** A purchase, from the press on "Buy" to its result. Buys nothing twice without a question. */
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

  const purchase = (isDirect: boolean) =>
    mark.buy({
      async prepare() {
        await quote.confirmPrice();
        await prepare?.();
        if (!isDirect) void logGABeginCheckoutEvent(begin);
      },
      async send() {
        const answer = await post(isDirect);
        // Neither a record nor a payment page.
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
      findPaid: findPaid && (() => findPaid(answer)),
      onResult(state) {
        // A closed page may have been paid, even if the platform doesn't know yet.
        if (state !== 'cancel') mark.settle();
        onResult?.(state, answer);
        if (state === 'success' && !isAgain) logPurchase(answer);
      },
    });
  };

  const buy = async () => {
    const { method, promocode } = quote;
    // A press doesn't blur the field on phones: a code just typed has no price yet.
    if (promocode.apply() || !method) return;
    const isDirect = isPaidDirectly(method, amount);
    await run(async () => {
      const answer = await purchase(isDirect);
      setMade(answer);
      onAnswer?.(answer);
      if (!isDirect) return pay(answer);
      mark.settle();
      payment.succeed();
      onResult?.('success', answer);
      refetchMoved(['money', ...moves]);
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
