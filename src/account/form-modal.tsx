import type { ReactNode } from 'react';

import {
  getModalCloseButton,
  HeaderForModals,
  ModalBodyKeyboardAwareScrollView,
  useCloseModal,
  type HeaderButtonItem,
} from '#/components/headers';
import { useIntl } from '#/components/intl';
import { SafeAreaView } from '#/components/layout';

/** A modal with fields. Its arrow drops what was changed; what keeps it stands in `rightButtons`. */
export function FormModal({
  titleText,
  rightButtons,
  children,
}: {
  titleText: string;
  rightButtons?: HeaderButtonItem[];
  children: ReactNode;
}) {
  const intl = useIntl();
  const close = useCloseModal();
  return (
    <>
      <HeaderForModals
        titleText={titleText}
        leftButtons={[getModalCloseButton({ intl, onPress: close })]}
        rightButtons={rightButtons}
      />
      <SafeAreaView edges={['right', 'bottom', 'left']}>
        <ModalBodyKeyboardAwareScrollView keyboardShouldPersistTaps="handled">
          {children}
        </ModalBodyKeyboardAwareScrollView>
      </SafeAreaView>
    </>
  );
}
