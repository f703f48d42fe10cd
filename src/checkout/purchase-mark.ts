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
      if (purchase in readMarks() && !(await askAgain())) throw new CalledOffError();
      await prepare();
      setMark(purchase, true);
      try {
        return await send();
      } catch (error) {
        if (isRefusal(error)) setMark(purchase, false);
        throw error;
      }
    },
    /** Removes the mark once the outcome shows. If the screen was closed, nobody has seen it. */
    settle() {
      if (isMounted.current) setMark(purchase, false);
    },
  };
}

const STORAGE_KEY = 'unsettled purchases';
/** After that, a repeat is probably wanted. */
const LASTS = 60 * MINUTE;

function setMark(purchase: string, isMarked: boolean) {
  const { [purchase]: _, ...others } = readMarks();
  try {
    storage.write(STORAGE_KEY, JSON.stringify(isMarked ? { ...others, [purchase]: Date.now() } : others));
  } catch (error) {
    console.warn('A purchase could not be marked:', error);
  }
}

/** When each marked purchase was sent. */
function readMarks(): Record<string, number> {
  const marks = Object.entries<number>(JSON.parse(storage.read(STORAGE_KEY) ?? '{}'));
  return Object.fromEntries(marks.filter(([, date]) => Date.now() - date < LASTS));
}
