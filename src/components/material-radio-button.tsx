import { useEffect, useRef, useState } from 'react';
import { Animated, StyleSheet, View } from 'react-native';

import { onNativeDriver } from '#/device/native-animation';

import { useThemeNative } from './theme';

export function MaterialRadioButton({
  isChecked = false,
  isDisabled,
}: {
  isChecked?: boolean;
  isDisabled?: boolean;
}) {
  const theme = useThemeNative();
  const [ringWidth] = useState(() => new Animated.Value(2));
  const [dotScale] = useState(() => new Animated.Value(1));
  const wasChecked = useRef(isChecked);

  useEffect(() => {
    if (wasChecked.current === isChecked) return;
    wasChecked.current = isChecked;
    if (isChecked) {
      dotScale.setValue(1.2);
      Animated.timing(dotScale, { toValue: 1, duration: 200, ...onNativeDriver }).start();
    } else {
      // Not `onNativeDriver`: on phones, it can't animate a border's width.
      ringWidth.setValue(10);
      Animated.timing(ringWidth, { toValue: 2, duration: 200, useNativeDriver: false }).start();
    }
  }, [isChecked, dotScale, ringWidth]);

  const color = isDisabled ? theme.onSurface38 : isChecked ? theme.primary : theme.onSurfaceVariant;
  return (
    <View style={styles.box}>
      <Animated.View style={[styles.ring, { borderColor: color, borderWidth: ringWidth }]} />
      {isChecked ? (
        <View style={styles.dotPlace}>
          <Animated.View style={[styles.dot, { backgroundColor: color, transform: [{ scale: dotScale }] }]} />
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  box: { borderRadius: 20, overflow: 'hidden' },
  ring: { width: 20, height: 20, margin: 8, borderRadius: 10 },
  dotPlace: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  dot: { width: 10, height: 10, borderRadius: 5 },
});
