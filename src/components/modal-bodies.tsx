import type { ComponentProps, ReactNode } from 'react';
import { KeyboardAvoidingView, ScrollView, StyleSheet, type ScrollViewProps } from 'react-native';

import { keepsFocusOfField } from '#/device/keep-focus';
import { KeyboardScrollView } from '#/device/keyboard';

import { ButtonBigPrimary, ButtonBigWrapperWithPadding8 } from './buttons';
import { useLockFields } from './field-lock';
import { SafeAreaView } from './layout';

export function ModalBodySections({ children }: { children: ReactNode }) {
  return (
    <SafeAreaView edges={['right', 'left']}>
      <ModalScrollView>{children}</ModalScrollView>
    </SafeAreaView>
  );
}

export function ModalBodyFields({ children }: { children: ReactNode }) {
  return (
    <SafeAreaView edges={['right', 'bottom', 'left']}>
      <ModalBodyKeyboardAwareScrollView keyboardShouldPersistTaps="handled">
        {children}
      </ModalBodyKeyboardAwareScrollView>
    </SafeAreaView>
  );
}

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

export function ModalScrollView(props: ScrollViewProps) {
  return <ScrollView {...props} style={styles.fill} />;
}

export function ModalBodyKeyboardAvoidingViewColumn({ children }: { children?: ReactNode }) {
  return (
    <KeyboardAvoidingView behavior="padding" keyboardVerticalOffset={110} style={styles.fill}>
      {children}
    </KeyboardAvoidingView>
  );
}

export function ModalBodyKeyboardAwareScrollView(props: ScrollViewProps) {
  return <KeyboardScrollView bottomOffset={16} {...props} style={styles.fill} />;
}

export const PageBodyKeyboardAwareScrollView = ModalBodyKeyboardAwareScrollView;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  centred: { flexGrow: 1, justifyContent: 'center' },
});
