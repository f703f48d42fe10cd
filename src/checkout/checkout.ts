import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useTask, type Refusals } from '#/components/task';
import { logGABeginCheckoutEvent, logGAPurchaseEvent, type PaymentEvent } from '#/device/analytics';
import { isRefusal } from '#/rules/exceptions';

import { usePayment, type PaymentState } from './payment';
import { isPaidDirectly } from './payment-methods';
import type { PaymentResult } from './payment-window';
import type { Quote } from './quote';
import { useSinglePurchase, type Found } from './single-purchase';

/** What one kind of purchase does in its own way. */
type Purchase<Answer> = {
  quote: Quote;
  /** What is bought, where the path of the price also tells when. */
  subject?: string;
  /** What it costs in money, with taxes. */
  amount: number | null | undefined;
  /** Makes the purchase. Without `isDirect` its payment follows on the gateway's page. */
  post: (isDirect: boolean) => Promise<Answer>;
  /** Those that the platform has and this one could be mistaken for: a new one among them is it. */
  list: () => Promise<Found<Answer>[]>;
  getPaymentPath: (answer: Answer) => string | null | undefined;
  /** Looks whether the purchase is paid by now. */
  findPaid?: (answer: Answer) => Promise<boolean>;
  /** What was paid in money, for the analytics. */
  getPaid: (answer: Answer) => { currencyCode: string; amount: number } | null | undefined;
  /** Of the analytics, before a payment on the gateway's page. */
  begin?: PaymentEvent;
  /** The purchase is made, though perhaps not paid. */
  onAnswer?: (answer: Answer) => void;
  /** It is paid, or the gateway's page was left or has led back with another result. */
  onResult?: (status: PaymentResult['status'] | 'cancel', answer: Answer) => void;
  /**
   * It can't be priced or bought, or has no answer: somebody else may have been faster, or it was made all the same, and
   * the screens below don't know.
   */
  onFailure?: () => void;
  refusals?: Refusals;
};

export type Checkout<Answer> = {
  /** Nothing while the form shows. It never comes back once the platform has answered the purchase. */
  state: PaymentState | undefined;
  errorMessage: string | undefined;
  /** The platform is asked to make the purchase. */
  isBuying: boolean;
  /** What is bought may not change: the purchase is on its way, or may have been made without an answer. */
  isLocked: boolean;
  /** From then on, unless it is refused. */
  isUnderWay: boolean;
  /** There once the purchase is made. */
  answer: Answer | undefined;
  buy: () => void;
  /** Opens the page of a payment that was left, once more. */
  complete: (() => void) | undefined;
};

/** The way from the press on "Buy" to a result. Nothing is bought twice, and nothing that was bought is told as failed. */
export function useCheckout<Answer>({
  quote,
  subject = quote.path,
  amount,
  post,
  list,
  getPaymentPath,
  findPaid,
  getPaid,
  begin = { items: [] },
  onAnswer,
  onResult,
  onFailure,
  refusals,
}: Purchase<Answer>): Checkout<Answer> {
  const payment = usePayment();
  const { isRunning, run } = useTask('The purchase was not made:', refusals);
  const [made, setMade] = useState<Made<Answer>>();
  // The state would still show the form to a press in the moment after the answer.
  const isMade = useRef(false);
  const { buyOnce, isUncertain } = useSinglePurchase<Made<Answer>>(subject);

  const tellRefusalOfQuote = useEffectEvent((error: unknown) => {
    if (isRefusal(error)) onFailure?.();
  });
  useEffect(() => tellRefusalOfQuote(quote.error), [quote.error]);

  const purchase = (isDirect: boolean) =>
    buyOnce(
      async () => ({ answer: await post(isDirect), isDirect }),
      async () => (await list()).map(({ id, made: answer }) => ({ id, made: { answer, isDirect } })),
    );

  const logPurchase = (answer: Answer) => {
    const paid = getPaid(answer);
    if (paid) void logGAPurchaseEvent({ currency: paid.currencyCode, items: [], value: paid.amount });
  };

  const pay = (answer: Answer, isAgain: boolean) =>
    payment.open({
      path: getPaymentPath(answer),
      async findPaid() {
        let isPaid = false;
        try {
          isPaid = (await findPaid?.(answer)) ?? false;
        } finally {
          onResult?.(isPaid ? 'success' : 'cancel', answer);
        }
        return isPaid;
      },
      onResult(status) {
        onResult?.(status, answer);
        if (status === 'success' && !isAgain) logPurchase(answer);
      },
    });

  const buy = async () => {
    const { method, promocode } = quote;
    // On a phone the press leaves the field as it is: what was typed there has no price yet.
    if (promocode.apply() || !method || isMade.current) return;
    const isDirect = isPaidDirectly(method, amount);
    let done: Made<Answer> | undefined;
    await run(async () => {
      if (!isDirect) void logGABeginCheckoutEvent(begin);
      done = await purchase(isDirect).catch((error: unknown) => {
        onFailure?.();
        throw error;
      });
      isMade.current = true;
      setMade(done);
    });
    if (!done) return;
    onAnswer?.(done.answer);
    if (!done.isDirect) return pay(done.answer, false);
    payment.succeed();
    onResult?.('success', done.answer);
    if (method.isSaved) logPurchase(done.answer);
  };

  return {
    state: payment.state,
    errorMessage: payment.errorMessage,
    isBuying: isRunning,
    isLocked: isRunning || isUncertain,
    isUnderWay: isRunning || payment.state !== undefined,
    answer: made?.answer,
    buy: () => void buy(),
    complete: made && getPaymentPath(made.answer) ? () => pay(made.answer, true) : undefined,
  };
}

type Made<Answer> = { answer: Answer; isDirect: boolean };
