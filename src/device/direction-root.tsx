import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

/** The phone mirrors every style itself. */
export function DirectionRoot({ children }: { children: ReactNode }) {
  return children;
}

/** For what measures touches and positions from the left: it stays as it is in Arabic. */
export function LeftToRight({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  return <View style={[style, { direction: 'ltr' }]}>{children}</View>;
}
