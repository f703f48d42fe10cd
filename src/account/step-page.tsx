import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { ButtonBigPrimary, ButtonBigWrapperWithPadding8 } from '#/components/buttons';
import { SafeAreaView } from '#/components/layout';
import { ModalBodyKeyboardAvoidingViewColumn, ModalScrollView } from '#/components/modal-bodies';

/** One step of several: what it shows or asks above, and the one button that leads on below. */
export function StepPage({
  children,
  isCentred = false,
  ...button
}: {
  children: ReactNode;
  isCentred?: boolean;
  label: string;
  isDisabled?: boolean;
  isLoading?: boolean;
  onPress: () => void;
}) {
  return (
    <SafeAreaView edges={['right', 'bottom', 'left']}>
      <ModalBodyKeyboardAvoidingViewColumn>
        <ModalScrollView
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={isCentred && styles.centred}
        >
          {children}
        </ModalScrollView>
        <ButtonBigWrapperWithPadding8>
          <ButtonBigPrimary {...button} />
        </ButtonBigWrapperWithPadding8>
      </ModalBodyKeyboardAvoidingViewColumn>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  centred: { flexGrow: 1, justifyContent: 'center' },
});
