import { useRef, useState } from 'react';

import { useNavigation } from '#/components/navigation';
import { playSuccessHaptic } from '#/device/haptics';

import { usePaymentWindow, type PaymentResult } from './payment-window';

/** "started" while the gateway's page is open, "cancel" when the member left it and nothing is paid. */
export type PaymentState = 'started' | 'cancel' | PaymentResult['status'];

type Opening = {
  /** Without one there is nothing to open: the payment counts as left. */
  path: string | null | undefined;
  /** Looks whether it is paid, when the gateway's page did not say so. */
  findPaid?: () => Promise<boolean>;
  onResult?: (status: PaymentResult['status']) => void;
};

/** A payment on the gateway's page: how it stands, and what opens the page, also for one that was begun earlier. */
export function usePayment() {
  const navigation = useNavigation();
  const openPaymentWindow = usePaymentWindow();
  const [state, setState] = useState<PaymentState>();
  const [errorMessage, setErrorMessage] = useState<string>();
  // To a second press in the same moment the state would still say that nothing is open.
  const isOpen = useRef(false);

  const open = ({ path, findPaid, onResult }: Opening) => {
    if (isOpen.current) return;
    isOpen.current = true;
    const end = (newState: PaymentState) => {
      isOpen.current = false;
      setState(newState);
    };
    const onOther = async () => {
      // The gateway tells the platform a moment after the member.
      await new Promise((resolve) => setTimeout(resolve, 1000));
      const isPaid = await findPaid?.().catch((error: unknown) => {
        console.warn('Whether it is paid is unknown:', error);
      });
      end(isPaid ? 'success' : 'cancel');
    };
    setState('started');
    // Behind the address of the payment pages, anything but a path could name another host. And over another screen the
    // browser would come out of nowhere.
    if (!path?.startsWith('/') || !navigation.isFocused()) return void onOther();
    void openPaymentWindow({
      path,
      onOther,
      onResult(result) {
        end(result.status);
        setErrorMessage(result.errorMessage);
        if (result.status === 'success') playSuccessHaptic();
        onResult?.(result.status);
      },
    });
  };
  return {
    state,
    errorMessage,
    open,
    /** It was paid without the gateway's page. */
    succeed() {
      setState('success');
      playSuccessHaptic();
    },
    clear: () => setState(undefined),
  };
}
