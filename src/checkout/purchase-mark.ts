import { askToConfirm } from '#/components/confirmation';
import { useIntl } from '#/components/intl';
import { useIsMounted } from '#/components/is-mounted';
import { storage } from '#/device/storage';
import { MINUTE } from '#/rules/dates';
import { CalledOffError, isRefusal } from '#/rules/exceptions';
import { useAccountUserId } from '#/shell/queries';

/**
 * Marks a purchase from its request until the member has seen the outcome. If the mark is still there at the next
 * press, it may have been bought: the member is asked first. Stored, since the phone may end the app meanwhile.
 */
export function usePurchaseMark(what: object) {
  const intl = useIntl();
  const isMounted = useIsMounted();
  const purchase = JSON.stringify({ ...what, userRef: useAccountUserId() });

  const askAgain = () =>
    new Promise<boolean>((resolve) =>
      askToConfirm({
        intl,
        title: intl.formatMessage({ id: 'NmK6zy', defaultMessage: 'Payment' }),
        text: intl.formatMessage({ id: 'fhygzn', defaultMessage: 'It may have been bought. Buy again?' }),
        onCancel: () => resolve(false),
        onConfirm: () => resolve(true),
      }),
    );

  return {
    /** Sends the purchase after the question, if there is one, and `prepare`. */
    async buy<Answer>({ prepare, send }: { prepare: () => Promise<unknown>; send: () => Promise<Answer> }) {
      const earlier = readMarks()[purchase];
      if (earlier && !(await askAgain())) throw new CalledOffError();
      await prepare();
      // Closing the form calls off what was not sent yet.
      if (!isMounted.current) throw new CalledOffError();
      setMark(purchase, { date: Date.now() });
      try {
        return await send();
      } catch (error) {
        if (isRefusal(error)) setMark(purchase, earlier);
        throw error;
      }
    },
    /** Lets `settlePayment` find the mark by the gateway's page. */
    setPage: (page: string | null | undefined) => setMark(purchase, { date: Date.now(), page }),
    /** Removes the mark once the outcome shows. If the screen was closed, nobody has seen it. */
    settle() {
      if (isMounted.current) setMark(purchase, undefined);
    },
  };
}

/** Removes the mark of a purchase that was paid or canceled later, from its record. */
export function settlePayment(page: string | null | undefined) {
  const found = Object.entries(readMarks()).find(([, mark]) => page && mark?.page === page);
  if (found) setMark(found[0], undefined);
}

/** When a purchase was sent, and the path of its page at the gateway. */
type Mark = { date: number; page?: string | null };

const STORAGE_KEY = 'unsettled purchases';
/** After that, a repeat is probably wanted. */
const LASTS = 60 * MINUTE;

function setMark(purchase: string, mark: Mark | undefined) {
  try {
    storage.write(STORAGE_KEY, JSON.stringify({ ...readMarks(), [purchase]: mark }));
  } catch (error) {
    console.warn('A purchase could not be marked:', error);
  }
}

function readMarks(): Partial<Record<string, Mark>> {
  const marks = Object.entries<Mark>(JSON.parse(storage.read(STORAGE_KEY) ?? '{}'));
  return Object.fromEntries(marks.filter(([, { date }]) => Date.now() - date < LASTS));
}
