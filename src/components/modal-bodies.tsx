import type { ComponentProps, ReactNode } from 'react';
import { KeyboardAvoidingView, ScrollView, StyleSheet, type ScrollViewProps } from 'react-native';

import { keepsFocusOfField } from '#/device/keep-focus';
import { KeyboardScrollView } from '#/device/keyboard';

import { ButtonBigPrimary, ButtonBigWrapperWithPadding8 } from './buttons';
import { useLockFields } from './field-lock';
import { SafeAreaView } from './layout';

/** For modals without fields. */
export function ModalBodySections({ children }: { children: ReactNode }) {
  return (
    <SafeAreaView edges={['right', 'left']}>
      <ModalScrollView>{children}</ModalScrollView>
    </SafeAreaView>
  );
}

/** Form fields; a button in the header saves them. */
export function ModalBodyFields({ children }: { children: ReactNode }) {
  return (
    <SafeAreaView edges={['right', 'bottom', 'left']}>
      <ModalBodyKeyboardAwareScrollView keyboardShouldPersistTaps="handled">
        {children}
      </ModalBodyKeyboardAwareScrollView>
    </SafeAreaView>
  );
}

/** The modal's content above its one main button, which is disabled while loading. */
export function ModalBodyWithButton({
  children,
  isCentred = false,
  ...button
}: Pick<ComponentProps<typeof ButtonBigPrimary>, 'label' | 'isDisabled' | 'isLoading' | 'onPress'> & {
  children: ReactNode;
  isCentred?: boolean;
}) {
  useLockFields(button.isLoading);
  return (
    <SafeAreaView edges={['right', 'bottom', 'left']}>
      <ModalBodyKeyboardAvoidingViewColumn>
        <ModalScrollView
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={isCentred && styles.centred}
        >
          {children}
        </ModalScrollView>
        {/* Losing focus would validate the field, and could disable the button under the finger. */}
        <ButtonBigWrapperWithPadding8 {...keepsFocusOfField}>
          <ButtonBigPrimary {...button} isDisabled={button.isDisabled || button.isLoading} />
        </ButtonBigWrapperWithPadding8>
      </ModalBodyKeyboardAvoidingViewColumn>
    </SafeAreaView>
  );
}

/** The body of a modal that scrolls. */
export function ModalScrollView(props: ScrollViewProps) {
  return <ScrollView {...props} style={styles.fill} />;
}

/** The body of a modal whose foot stays above the on-screen keyboard. */
export function ModalBodyKeyboardAvoidingViewColumn({ children }: { children?: ReactNode }) {
  return (
    <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={110} style={styles.fill}>
      {children}
    </KeyboardAvoidingView>
  );
}

/** The body of a modal with fields: the focused one stays above the on-screen keyboard. */
export function ModalBodyKeyboardAwareScrollView(props: ScrollViewProps) {
  return <KeyboardScrollView bottomOffset={16} {...props} style={styles.fill} />;
}

export const PageBodyKeyboardAwareScrollView = ModalBodyKeyboardAwareScrollView;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  centred: { flexGrow: 1, justifyContent: 'center' },
});
