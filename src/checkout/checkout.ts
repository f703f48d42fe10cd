import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { askToConfirm } from '#/components/confirmation';
import { useIntl } from '#/components/intl';
import { useIsMounted } from '#/components/is-mounted';
import { useScreenTitleRef } from '#/components/screen-title';
import { useTask, type RefusalTexts } from '#/components/task';
import { logGABeginCheckoutEvent, logGAPurchaseEvent, type PaymentEvent } from '#/device/analytics';
import { isRefusal } from '#/rules/exceptions';
import { useRefetchMoved, type Moved } from '#/shell/families';
import { getIsNew, useSendOnce, type IsNew } from '#/shell/sending';

import { usePayment, type PaymentState } from './payment';
import { isPaidDirectly } from './payment-methods';
import type { Quote } from './quote';

/** What one kind of purchase does in its own way. */
type Purchase<Answer, Known = void> = {
  quote: Quote;
  /** What is bought, with all that was chosen and typed for it. */
  what: object;
  /** What it costs in money, with taxes. */
  amount: number | null | undefined;
  /** What `post` needs to know, or to have done, before. */
  prepare?: () => Promise<Known>;
  /** Makes the purchase. Without `isDirect` its payment follows on the gateway's page. */
  post: (isDirect: boolean, known: Known) => Promise<Answer | undefined>;
  /** The purchase as the platform has it: one like this whose date `isNew`. */
  find: (isNew: IsNew) => Promise<Answer | undefined>;
  /** Besides money. */
  moves: Moved[];
  /** Empty where it is still to be paid, but not by this member. */
  getPaymentPath: (answer: Answer) => string | null | undefined;
  /** Looks whether the purchase is paid by now. */
  findPaid: (answer: Answer, isNew: IsNew) => Promise<boolean>;
  /** What was paid in money, for the analytics. */
  getPaid: (answer: Answer) => { currencyCode: string; amount: number } | null | undefined;
  /** Of the analytics, before a payment on the gateway's page. */
  begin?: PaymentEvent;
  /** The purchase is made, though perhaps not paid. */
  onAnswer?: (answer: Answer) => void;
  /** It is paid, or the gateway's page was left or has led back with another result. */
  onResult?: (state: PaymentState, answer: Answer) => unknown;
  refusals?: RefusalTexts;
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
export function useCheckout<Answer, Known = void>({
  quote,
  what,
  amount,
  prepare,
  post,
  find,
  moves,
  getPaymentPath,
  findPaid,
  getPaid,
  begin = { items: [] },
  onAnswer,
  onResult,
  refusals,
}: Purchase<Answer, Known>): Checkout<Answer> {
  const intl = useIntl();
  const titleRef = useScreenTitleRef();
  const isMounted = useIsMounted();
  const payment = usePayment();
  const { isRunning, run } = useTask('The purchase was not made:', refusals);
  const [made, setMade] = useState<Made<Answer>>();
  // The state would still show the form to a press in the moment after the answer.
  const isMade = useRef(false);
  const { forget, isUncertain, sendOnce } = useSendOnce();
  const refetchMoved = useRefetchMoved();
  const moved: Moved[] = ['money', ...moves];
  const refetch = () => refetchMoved(moved);

  // Somebody else may have been faster, and the screens below don't know.
  const isQuoteRefused = isRefusal(quote.error);
  const takeRefusal = useEffectEvent(refetch);
  useEffect(() => {
    if (isQuoteRefused) takeRefusal();
  }, [isQuoteRefused, quote.path]);

  // In whatever way it is paid: another card would buy it a second time.
  const key = { bought: what };
  const askAgain = async () => {
    if (!isMounted.current) throw new Error('The form was closed before it could be sent.');
    return new Promise<boolean>((resolve) =>
      askToConfirm({
        intl,
        title: titleRef.current,
        text: intl.formatMessage({ id: 'fhygzn', defaultMessage: 'It may have been bought. Buy again?' }),
        onCancel: () => resolve(false),
        onConfirm: () => resolve(true),
      }),
    );
  };

  const purchase = async (isDirect: boolean): Promise<Made<Answer>> => {
    let isNew = getIsNew();
    let isPaid = isDirect;
    const answer = await sendOnce({
      what: key,
      async prepare() {
        await quote.confirmPrice();
        // Its response has set the clock, which stands still while some phones sleep.
        isNew = getIsNew();
        return (await prepare?.()) as Known;
      },
      send: (known) => post(isDirect, known),
      async find(isSince) {
        isNew = isSince;
        const found = await find(isNew);
        // The bank may not have taken it, or it was begun in another way.
        if (found) isPaid = getPaymentPath(found) == null;
        return found;
      },
      moves: moved,
      purchase: { askAgain, isUnpaid: (made) => Boolean(getPaymentPath(made)) },
    });
    return { answer, isPaid, isNew };
  };

  const logPurchase = (answer: Answer) => {
    const paid = getPaid(answer);
    if (paid) void logGAPurchaseEvent({ currency: paid.currencyCode, items: [], value: paid.amount });
  };

  const pay = ({ answer, isNew }: Made<Answer>, { isAgain = false, isLeft = false }) =>
    payment.open({
      path: isLeft ? undefined : getPaymentPath(answer),
      findPaid: () => findPaid(answer, isNew),
      onResult(state) {
        // Whoever left the page goes on with it by the same press.
        if (state !== 'cancel') forget(key);
        onResult?.(state, answer);
        refetch();
        if (state === 'success' && !isAgain) logPurchase(answer);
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
      done = await quote.holdMethod(() => purchase(isDirect));
      isMade.current = true;
      setMade(done);
    });
    if (!done) return;
    onAnswer?.(done.answer);
    // Whoever chose a way without the gateway's page first reads that this is still to be paid there.
    if (!done.isPaid) return pay(done, { isLeft: isDirect });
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
    complete: made && getPaymentPath(made.answer) ? () => pay(made, { isAgain: true }) : undefined,
  };
}

type Made<Answer> = {
  answer: Answer;
  isPaid: boolean;
  /** Since the press, or since an earlier one that had no answer. */
  isNew: IsNew;
};
