import { useState } from 'react';

import { useNavigation } from '#/components/navigation';
import { whenInForeground } from '#/device/app-state';
import { playSuccessHaptic } from '#/device/haptics';
import { useRefetchMoved, type Moved } from '#/shell/families';

import { usePaymentWindow, type PaymentResult } from './payment-window';

/** "started" while the gateway's page is open, "cancel" if it was closed without a result. */
export type PaymentState = 'started' | 'cancel' | PaymentResult['status'];

type Opening = {
  path: string | null | undefined;
  findPaid?: () => Promise<boolean>;
  onResult?: (state: PaymentState) => void;
};

export function usePayment(moves: Moved[] = []) {
  const navigation = useNavigation();
  const refetchMoved = useRefetchMoved();
  const openPaymentWindow = usePaymentWindow();
  const [state, setState] = useState<PaymentState>();
  const [errorMessage, setErrorMessage] = useState<string>();

  const open = async ({ path, findPaid, onResult }: Opening) => {
    setState('started');
    await new Promise<void>(whenInForeground);
    // Without the slash, it could change the host. If another screen has opened, the page must not cover it.
    const canOpen = path?.startsWith('/') && navigation.isFocused();
    const result = path && canOpen ? await openPaymentWindow(path) : undefined;
    const newState = result?.status ?? (await getStateAfterClosing(findPaid));
    setErrorMessage(result?.errorMessage);
    setState(newState);
    if (newState === 'success') playSuccessHaptic();
    const refetch = () => refetchMoved(['money', ...moves]);
    refetch();
    onResult?.(newState);
    // The gateway may tell the platform a moment later.
    setTimeout(refetch, 2000);
  };
  return {
    state,
    errorMessage,
    open: (opening: Opening) => void open(opening),
    succeed() {
      setState('success');
      playSuccessHaptic();
    },
    clear: () => setState(undefined),
  };
}

async function getStateAfterClosing(findPaid: Opening['findPaid']): Promise<PaymentState> {
  // The gateway tells the platform a moment later.
  await new Promise((resolve) => setTimeout(resolve, 1000));
  try {
    return (await findPaid?.()) ? 'success' : 'cancel';
  } catch (error) {
    console.warn('Whether it is paid is unknown:', error);
    return 'cancel';
  }
}
