import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { ButtonBigPrimary, ButtonBigWrapperWithPadding8 } from '#/components/buttons';
import { SafeAreaView } from '#/components/layout';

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
      <View style={styles.fill}>
        <ScrollView
          keyboardShouldPersistTaps="handled"
          style={styles.fill}
          contentContainerStyle={isCentred && styles.centred}
        >
          {children}
        </ScrollView>
        <ButtonBigWrapperWithPadding8>
          <ButtonBigPrimary {...button} />
        </ButtonBigWrapperWithPadding8>
      </View>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  centred: { flexGrow: 1, justifyContent: 'center' },
});
