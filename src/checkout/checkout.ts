import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { askToConfirm } from '#/components/confirmation';
import { useIntl } from '#/components/intl';
import { useIsMounted } from '#/components/is-mounted';
import { useTask, type RefusalTexts } from '#/components/task';
import { logGABeginCheckoutEvent, logGAPurchaseEvent, type PaymentEvent } from '#/device/analytics';
import { CalledOffError, isRefusal } from '#/rules/exceptions';
import { useRefetchMoved, type Moved } from '#/shell/families';
import { useAccountUserId } from '#/shell/queries';

import { usePayment, type PaymentState } from './payment';
import { isPaidDirectly } from './payment-methods';
import type { Quote } from './quote';
import { isUnsettled, setUnsettled } from './unsettled';

/** The parts that differ for each kind of purchase. */
type Purchase<Answer> = {
  quote: Quote;
  /** What is bought, without the payment method: if its outcome was never seen, buying it again asks first. */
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
  /** Reopens the gateway's page of a left payment. */
  complete: (() => void) | undefined;
};

/** A purchase, from the press on "Buy" to its result. Never buys twice, nor calls a made purchase failed. */
export function useCheckout<Answer>({
  quote,
  what: item,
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
  const intl = useIntl();
  const isMounted = useIsMounted();
  const payment = usePayment(moves);
  const { isRunning, run } = useTask('The purchase was not made:', refusals);
  const [made, setMade] = useState<{ answer: Answer }>();
  // A ref: state would still allow a second press right after the response.
  const isMade = useRef(false);
  const refetchMoved = useRefetchMoved();
  const refetch = () => refetchMoved(['money', ...moves]);
  const what = { ...item, userRef: useAccountUserId() };

  // Sold out, for example: the screens below have stale data.
  const isQuoteRefused = isRefusal(quote.error);
  const takeRefusal = useEffectEvent(refetch);
  useEffect(() => {
    if (isQuoteRefused) takeRefusal();
  }, [isQuoteRefused, quote.path]);

  const askAgain = () =>
    new Promise<boolean>((resolve) =>
      askToConfirm({
        intl,
        title: intl.formatMessage({ id: 'NmK6zy', defaultMessage: 'Payment' }),
        text: intl.formatMessage({ id: 'fhygzn', defaultMessage: 'It may have been bought. Buy again?' }),
        onCancel: () => resolve(false),
        onConfirm: () => resolve(isMounted.current),
      }),
    );

  const purchase = async (isDirect: boolean): Promise<Answer> => {
    // First, since the price can change while the question is open.
    if (isUnsettled(what) && !(await askAgain())) throw new CalledOffError();
    await quote.confirmPrice();
    await prepare?.();
    setUnsettled(what, true);
    try {
      const answer = await post(isDirect);
      // Neither a record nor a payment page.
      if (!Object.values(answer ?? {}).some(Boolean)) throw new SyntaxError('The answer holds no purchase.');
      return answer;
    } catch (error) {
      if (isRefusal(error)) setUnsettled(what, false);
      throw error;
    }
  };

  const logPurchase = (answer: Answer) => {
    const paid = getPaid(answer);
    if (paid) void logGAPurchaseEvent({ currency: paid.currencyCode, items: [], value: paid.amount });
  };

  const pay = (answer: Answer, { isAgain = false } = {}) =>
    payment.open({
      path: getPaymentPath(answer),
      findPaid:
        findPaid &&
        (async () => {
          const isPaid = await findPaid(answer);
          // The platform has said how it stands.
          setUnsettled(what, false);
          return isPaid;
        }),
      onResult(state) {
        // A page that was left may have been paid.
        if (state !== 'cancel') setUnsettled(what, false);
        onResult?.(state, answer);
        if (state === 'success' && !isAgain) logPurchase(answer);
      },
    });

  const buy = async () => {
    const { method, promocode } = quote;
    // A press doesn't blur the field on phones: a code just typed has no price yet.
    if (promocode.apply() || !method || isMade.current) return;
    const isDirect = isPaidDirectly(method, amount);
    await run(async () => {
      if (!isDirect) void logGABeginCheckoutEvent(begin);
      const answer = await purchase(isDirect);
      isMade.current = true;
      setMade({ answer });
      onAnswer?.(answer);
      if (!isDirect) return pay(answer);
      // If the form was closed, nobody has seen it.
      if (isMounted.current) setUnsettled(what, false);
      payment.succeed();
      onResult?.('success', answer);
      refetch();
      if (method.isSaved) logPurchase(answer);
    });
  };

  return {
    state: payment.state,
    errorMessage: payment.errorMessage,
    isBuying: isRunning,
    answer: made?.answer,
    buy: () => void buy(),
    complete: made && getPaymentPath(made.answer) ? () => pay(made.answer, { isAgain: true }) : undefined,
  };
}
