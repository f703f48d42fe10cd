import type { ReactNode } from 'react';
import { KeyboardAvoidingView, ScrollView, StyleSheet, type ScrollViewProps } from 'react-native';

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

const styles = StyleSheet.create({ fill: { flex: 1 } });
