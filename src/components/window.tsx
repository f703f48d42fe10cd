import { useEffect, useEffectEvent, type ComponentProps, type ReactNode } from 'react';
import { Modal } from 'react-native';

import { useNavigation } from './navigation';

/**
 * Lies above everything, headers and modals too. The back button closes it, and so does a link or a push,
 * whose screen would open unseen below.
 */
export function OverlayWindow({
  animationType,
  children,
  onClose,
}: Pick<ComponentProps<typeof Modal>, 'animationType'> & { children: ReactNode; onClose: () => void }) {
  const navigation = useNavigation();
  const close = useEffectEvent(onClose);
  useEffect(() => navigation.addListener('blur', () => close()), [navigation]);
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      animationType={animationType}
      // Android reports the back button here, not to `BackHandler`.
      onRequestClose={onClose}
    >
      {children}
    </Modal>
  );
}
