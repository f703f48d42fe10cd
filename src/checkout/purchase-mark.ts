import { askToConfirm } from '#/components/confirmation';
import { useIntl } from '#/components/intl';
import { useIsMounted } from '#/components/is-mounted';
import { useNavigation } from '#/components/navigation';
import { whenInForeground } from '#/device/app-state';
import { storage } from '#/device/storage';
import { DAY, MINUTE } from '#/rules/dates';
import { CalledOffError, isRefusal } from '#/rules/exceptions';
import { useAccountUserId } from '#/shell/queries';

/**
 * Marks a purchase from its request until the member has seen the outcome. If a mark is left at the next
 * press, the purchase may have gone through, so the member is asked before it is repeated. Marks are stored,
 * since the phone may end the app meanwhile.
 */
export function usePurchaseMark(what: object) {
  const intl = useIntl();
  const isMounted = useIsMounted();
  const navigation = useNavigation();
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
    async buy<Answer>({ prepare, send }: { prepare: () => Promise<unknown>; send: () => Promise<Answer> }) {
      const earlier = readMarks()[purchase];
      if (earlier && !(await askAgain())) throw new CalledOffError();
      await prepare();
      // Whoever has closed the form meanwhile must not be charged.
      if (!isMounted.current) throw new CalledOffError();
      setMark(purchase, { date: Date.now() });
      try {
        return await send();
      } catch (error) {
        if (isRefusal(error)) setMark(purchase, earlier);
        throw error;
      }
    },
    /** Lets `removePurchaseMark` find the mark by the gateway's page. */
    setPage: (page: string | null | undefined) => setMark(purchase, { date: Date.now(), page }),
    /** Removes the mark once the member sees the outcome: never if the screen was closed. */
    settle() {
      const remove = () => setMark(purchase, undefined);
      whenInForeground(() => {
        if (isMounted.current && navigation.isFocused()) remove();
        else navigation.addListener('focus', remove);
      });
    },
  };
}

export function removePurchaseMark(page: string | null | undefined) {
  const found = Object.entries(readMarks()).find(([, mark]) => page && mark?.page === page);
  if (found) setMark(found[0], undefined);
}

type Mark = { date: number; page?: string | null };

const STORAGE_KEY = 'unsettled purchases';
/** Later, a repeat is probably wanted. What was left on the payment page is canceled much earlier. */
const isRecent = ({ date, page }: Mark) => Date.now() - date < (page ? 60 * MINUTE : DAY / 2);

function setMark(purchase: string, mark: Mark | undefined) {
  try {
    storage.write(STORAGE_KEY, JSON.stringify({ ...readMarks(), [purchase]: mark }));
  } catch (error) {
    console.warn('A purchase could not be marked:', error);
  }
}

function readMarks(): Partial<Record<string, Mark>> {
  const marks = Object.entries<Mark>(JSON.parse(storage.read(STORAGE_KEY) ?? '{}'));
  return Object.fromEntries(marks.filter(([, mark]) => isRecent(mark)));
}
