import type { ReactNode } from 'react';
import { KeyboardAvoidingView, ScrollView, StyleSheet, Text, View } from 'react-native';

import { ButtonFlat } from './buttons';
import { fontMaterialStyles } from './fonts';
import { useIntl } from './intl';
import { Pressable } from './pressable';
import { fixedColors, useThemeNative } from './theme';
import { OverlayWindow } from './window';

export function DialogWindow({
  extraAction,
  isConfirmDisabled,
  children,
  onClose,
  onConfirm,
}: {
  extraAction?: ReactNode;
  isConfirmDisabled?: boolean;
  children: ReactNode;
  onClose: () => void;
  onConfirm: () => void;
}) {
  const intl = useIntl();
  const theme = useThemeNative();
  return (
    <OverlayWindow animationType="fade" onClose={onClose}>
      <KeyboardAvoidingView behavior="padding" style={styles.window}>
        <Pressable aria-hidden style={[StyleSheet.absoluteFill, styles.scrim]} onPress={onClose} />
        <View style={[styles.card, { backgroundColor: theme.surfaceContainerHigh }]}>
          <ScrollView keyboardShouldPersistTaps="handled" style={styles.content}>
            {children}
          </ScrollView>
          <View style={styles.actions}>
            {extraAction}
            <View style={styles.space} />
            <ButtonFlat
              label={intl.formatMessage({ id: '47FYwb', defaultMessage: 'Cancel' })}
              onPress={onClose}
            />
            <ButtonFlat
              label={intl.formatMessage({ id: 'kAEQyV', defaultMessage: 'OK' })}
              isDisabled={isConfirmDisabled}
              onPress={() => {
                onClose();
                onConfirm();
              }}
            />
          </View>
        </View>
      </KeyboardAvoidingView>
    </OverlayWindow>
  );
}

export function DialogTitle({ children }: { children: string }) {
  const { onSurfaceVariant } = useThemeNative();
  return (
    <Text
      role="heading"
      style={[fontMaterialStyles.textAppearanceLabelMedium, styles.title, { color: onSurfaceVariant }]}
    >
      {children}
    </Text>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 16 },
  scrim: { backgroundColor: fixedColors.scrim },
  card: { maxWidth: '100%', maxHeight: '100%', borderRadius: 28, overflow: 'hidden' },
  // Otherwise phones stretch the dialog to the window's height.
  content: { flexGrow: 0 },
  title: { paddingTop: 16, paddingHorizontal: 24 },
  actions: { flexDirection: 'row', alignItems: 'center', gap: 8, paddingHorizontal: 12, paddingVertical: 8 },
  space: { flex: 1 },
});
