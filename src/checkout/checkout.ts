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

/** The parts that differ for each kind of purchase. */
type Purchase<Answer, Known = void> = {
  quote: Quote;
  /** What is bought. After a lost response it is looked up before it is bought again. */
  what: object;
  /** How it is bought, such as a comment: once changed, buying again asks first. */
  details?: object;
  /** The price in money, with taxes. */
  amount: number | null | undefined;
  /** Runs before `post`, which gets its result. */
  prepare?: () => Promise<Known>;
  /** Sends the purchase. Without `isDirect`, the payment follows on the gateway's page. */
  post: (isDirect: boolean, known: Known) => Promise<Answer | undefined>;
  /** Looks up the purchase: an equal one whose date `isNew`. */
  find: (isNew: IsNew) => Promise<Answer | undefined>;
  /** Refetched besides "money". */
  moves: Moved[];
  /** Path of the gateway's page: null if nothing is due, "" if others must pay. */
  getPaymentPath: (answer: Answer) => string | null | undefined;
  /** Looks up whether the purchase is paid. */
  findPaid: (answer: Answer, isNew: IsNew) => Promise<boolean>;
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
  /** Locks the form: the request is running, or its response got lost. */
  isLocked: boolean;
  /** From the press on, result included. */
  isUnderWay: boolean;
  /** Response to the purchase. */
  answer: Answer | undefined;
  buy: () => void;
  /** Reopens the gateway's page of a left payment. */
  complete: (() => void) | undefined;
};

/** A purchase, from the press on "Buy" to its result. Never buys twice, nor calls a made purchase failed. */
export function useCheckout<Answer, Known = void>({
  quote,
  what,
  details,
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
  // A ref: state would still allow a second press right after the response.
  const isMade = useRef(false);
  const { forget, isUncertain, sendOnce } = useSendOnce();
  const refetchMoved = useRefetchMoved();
  const moved: Moved[] = ['money', ...moves];
  const refetch = () => refetchMoved(moved);

  // Sold out, for example: the screens below have stale data.
  const isQuoteRefused = isRefusal(quote.error);
  const takeRefusal = useEffectEvent(refetch);
  useEffect(() => {
    if (isQuoteRefused) takeRefusal();
  }, [isQuoteRefused, quote.path]);

  // Without the payment method: another card would buy it twice.
  const key = { bought: what };
  const askAgain = async () => {
    if (!isMounted.current) throw new Error('The form was closed before it could be sent.');
    return new Promise<boolean>((resolve) =>
      askToConfirm({
        intl,
        title: titleRef.current,
        text: intl.formatMessage({ id: 'fhygzn', defaultMessage: 'It may have been bought. Buy again?' }),
        onCancel: () => resolve(false),
        onConfirm: () => resolve(isMounted.current),
      }),
    );
  };

  const isLocked = isRunning || isUncertain;
  const lockMethod = useEffectEvent(quote.lockMethod);
  useEffect(() => lockMethod(isLocked), [isLocked]);

  const purchase = async (isDirect: boolean): Promise<Made<Answer>> => {
    let isNew = getIsNew();
    let isPaid = isDirect;
    const answer = await sendOnce({
      what: key,
      async prepare() {
        await quote.confirmPrice();
        // Its response has set the platform's clock, which stops while some phones sleep.
        isNew = getIsNew();
        return (await prepare?.()) as Known;
      },
      send(known) {
        isPaid = isDirect;
        return post(isDirect, known);
      },
      async find(isSince) {
        isNew = isSince;
        const found = await find(isNew);
        // It may still be unpaid, or sent with another method.
        if (found) isPaid = getPaymentPath(found) == null;
        return found;
      },
      moves: moved,
      purchase: {
        // A left payment can't be paid directly, nor take a promo code.
        details: [details, isDirect, quote.answer?.promocode?.code],
        askAgain,
        getPaymentPath,
      },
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
        // After "cancel" the next press continues this purchase. Once unmounted, it may have made another one.
        if (state !== 'cancel' && isMounted.current) {
          forget(key, { isAsking: state !== 'success' && state !== 'failure' });
        }
        onResult?.(state, answer);
        refetch();
        if (state === 'success' && !isAgain) logPurchase(answer);
      },
    });

  const buy = async () => {
    const { method, promocode } = quote;
    // A press doesn't blur the field on phones: a code just typed has no price yet.
    if (promocode.apply() || !method || isMade.current) return;
    const isDirect = isPaidDirectly(method, amount);
    let done: Made<Answer> | undefined;
    await run(async () => {
      if (!isDirect) void logGABeginCheckoutEvent(begin);
      done = await purchase(isDirect);
      isMade.current = true;
      setMade(done);
    });
    if (!done) return;
    onAnswer?.(done.answer);
    // If the member didn't choose the gateway, they first read that a payment is due there.
    if (!done.isPaid) return pay(done, { isLeft: isDirect });
    payment.succeed();
    onResult?.('success', done.answer);
    if (method.isSaved) logPurchase(done.answer);
  };

  return {
    state: payment.state,
    errorMessage: payment.errorMessage,
    isBuying: isRunning,
    isLocked,
    isUnderWay: isRunning || payment.state !== undefined,
    answer: made?.answer,
    buy: () => void buy(),
    complete: made && getPaymentPath(made.answer) ? () => pay(made, { isAgain: true }) : undefined,
  };
}

type Made<Answer> = {
  answer: Answer;
  isPaid: boolean;
  /** Since the press, or an earlier one whose response got lost. */
  isNew: IsNew;
};
