import { useEffect, useEffectEvent, type ComponentProps, type ReactNode } from 'react';
import { Modal } from 'react-native';

import { useNavigation } from './navigation';

/** Closes when a link or a push opens another screen, which would stay unseen below. */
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
      onRequestClose={onClose}
    >
      {children}
    </Modal>
  );
}
