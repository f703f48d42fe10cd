import { StyleSheet, useColorScheme, View } from 'react-native';
import { encode } from 'uqr';

import { Drawing, Shape } from '#/device/drawing';

import { MaterialCard } from './layout';
import { useThemeNative } from './theme';

/** Scanners need dark on light, so the colours swap in the dark theme. */
export function QRCode({ value }: { value: string }) {
  const { onSurface, surface } = useThemeNative();
  const [light, dark] = useColorScheme() === 'dark' ? [onSurface, surface] : [surface, onSurface];
  const { data, size } = encode(value, { border: 0, boostEcc: true });
  return (
    <MaterialCard style={styles.card}>
      <View aria-hidden style={[styles.square, { backgroundColor: light }]}>
        <Drawing width={184} height={184} viewBox={`0 0 ${size} ${size}`}>
          <Shape tagName="path" attributes={{ d: getDarkSquares(data), fill: dark }} />
        </Drawing>
      </View>
    </MaterialCard>
  );
}

function getDarkSquares(rows: boolean[][]): string {
  return rows.flatMap((row, y) => row.map((isDark, x) => (isDark ? `M${x} ${y}h1v1h-1z` : ''))).join('');
}

const styles = StyleSheet.create({
  card: { alignSelf: 'center' },
  square: { width: 200, height: 200, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
});
