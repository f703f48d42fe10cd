import { useRef, useState } from 'react';

import { useIsMounted } from '#/components/is-mounted';
import { useNavigation } from '#/components/navigation';
import { playSuccessHaptic } from '#/device/haptics';
import { getStatus } from '#/shell/requests';
import { useWatchMember } from '#/shell/session';

import { usePaymentWindow, type PaymentResult } from './payment-window';

/** "started" while the gateway's page is open, "cancel" when it was closed unpaid. */
export type PaymentState = 'started' | 'cancel' | PaymentResult['status'];

type Opening = {
  /** Without one, the payment counts as left. */
  path: string | null | undefined;
  /** Asks the platform whether it is paid. Without it, the gateway's status counts. */
  findPaid?: () => Promise<boolean>;
  /** "processing" can still become "success" or "cancel". */
  onResult?: (state: PaymentState) => void;
};

/** Opens the gateway's page for a new or left payment, and follows its state. */
export function usePayment() {
  const navigation = useNavigation();
  const openPaymentWindow = usePaymentWindow();
  const [state, setState] = useState<PaymentState>();
  const [errorMessage, setErrorMessage] = useState<string>();
  // A ref: state would still allow a second press in the same moment.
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
        // An unpaid purchase has expired.
        if (getStatus(error) === 404) return false;
        console.warn('Whether it is paid is unknown:', error);
        return undefined;
      });
    setState('started');
    // Anything but a path could name another host. Unfocused, the browser would open above another screen.
    const canOpen = path?.startsWith('/') && navigation.isFocused();
    const result = path && canOpen ? await openPaymentWindow(path) : undefined;
    setErrorMessage(result?.errorMessage);
    // The gateway tells the platform a moment later.
    if (!result) await wait(1000);
    // The platform's word counts before the page's.
    if (await askPaid()) return end('success');
    const isAccepted = result?.status === 'success' || result?.status === 'processing';
    if (result && !(isAccepted && findPaid)) return end(result.status);
    // Once true, "Complete payment" shows.
    let isLeft = !result;
    end(isLeft ? 'cancel' : 'processing');
    // Polls the platform: any app could send a link with "success", and a member may pay before closing the page.
    for (let pause = 1000; pause < LAST_PAUSE; pause *= 1.5) {
      await wait(pause);
      if (member.hasLeft() || (isLeft && (isOpen.current || !isMounted.current))) return;
      const isPaid = await askPaid();
      if (isPaid) return end('success');
      // Not while "processing", which may take days, nor without a response.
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
    /** For payments without the gateway's page. */
    succeed() {
      setState('success');
      playSuccessHaptic();
    },
    clear: () => setState(undefined),
  };
}

/** The pause after which an unconfirmed "success" counts as left. */
const CONFIRMATION_TIME = 10_000;
const LAST_PAUSE = 60_000;

const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time));
