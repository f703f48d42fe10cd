import { useRef, useState } from 'react';

import { useIsMounted } from '#/components/is-mounted';
import { useNavigation } from '#/components/navigation';
import { playSuccessHaptic } from '#/device/haptics';
import { getStatus } from '#/shell/requests';
import { useWatchMember } from '#/shell/session';

import { usePaymentWindow, type PaymentResult } from './payment-window';

/** "started" while the gateway's page is open, "cancel" when it has ended and nothing is paid. */
export type PaymentState = 'started' | 'cancel' | PaymentResult['status'];

type Opening = {
  /** Without one there is nothing to open: the payment counts as left. */
  path: string | null | undefined;
  /** Whether the platform knows it as paid. Without it the gateway's page is believed. */
  findPaid?: () => Promise<boolean>;
  /** "processing" can still become "success" or "cancel". */
  onResult?: (state: PaymentState) => void;
};

/** A payment on the gateway's page: how it stands, and what opens the page, also for one that was begun earlier. */
export function usePayment() {
  const navigation = useNavigation();
  const openPaymentWindow = usePaymentWindow();
  const [state, setState] = useState<PaymentState>();
  const [errorMessage, setErrorMessage] = useState<string>();
  // To a second press in the same moment the state would still say that nothing is open.
  const isOpen = useRef(false);
  const isMounted = useIsMounted();
  const watchMember = useWatchMember();

  const open = async ({ path, findPaid, onResult }: Opening) => {
    if (isOpen.current) return;
    isOpen.current = true;
    const member = watchMember();
    const end = (newState: PaymentState) => {
      isOpen.current = false;
      setState(newState);
      if (newState === 'success') playSuccessHaptic();
      onResult?.(newState);
    };
    const askPaid = () =>
      findPaid?.().catch((error: unknown) => {
        // What nobody paid for in time is gone.
        if (getStatus(error) === 404) return false;
        console.warn('Whether it is paid is unknown:', error);
        return undefined;
      });
    setState('started');
    // Behind the address of the payment pages, anything but a path could name another host. And over another screen the
    // browser would come out of nowhere.
    const canOpen = path?.startsWith('/') && navigation.isFocused();
    const result = path && canOpen ? await openPaymentWindow(path) : undefined;
    setErrorMessage(result?.errorMessage);
    // The gateway tells the platform a moment after the member.
    if (!result) await wait(1000);
    // Whatever the page, or any other app, has told.
    if (await askPaid()) return end('success');
    const isAccepted = result?.status === 'success' || result?.status === 'processing';
    if (result && !(isAccepted && findPaid)) return end(result.status);
    // From then on the way to pay is there again.
    let isLeft = !result;
    end(isLeft ? 'cancel' : 'processing');
    // Any app can hand over a link that tells a success: the platform has to agree. And who closes the page may have
    // paid.
    for (let pause = 1000; pause < LAST_PAUSE; pause *= 1.5) {
      await wait(pause);
      if (member.hasLeft() || (isLeft && (isOpen.current || !isMounted.current))) return;
      const isPaid = await askPaid();
      if (isPaid) return end('success');
      // A bank that is still at it may need days, and where the platform can't be asked it may be paid.
      if (!isLeft && result?.status === 'success' && isPaid === false && pause >= CONFIRMATION_TIME) {
        isLeft = true;
        end('cancel');
      }
    }
  };
  return {
    state,
    errorMessage,
    open: (opening: Opening) => void open(opening),
    /** It was paid without the gateway's page. */
    succeed() {
      setState('success');
      playSuccessHaptic();
    },
    clear: () => setState(undefined),
  };
}

/** Within it a platform confirms what the gateway has told as paid. */
const CONFIRMATION_TIME = 10_000;
const LAST_PAUSE = 60_000;

const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time));
