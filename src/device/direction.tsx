import type { ReactNode } from 'react';
import { I18nManager, View, type StyleProp, type ViewStyle } from 'react-native';

/** Whether the interface runs from right to left. */
export function isRightToLeft(): boolean {
  return I18nManager.isRTL;
}

/** The phone mirrors every style itself. */
export function DirectionRoot({ children }: { children: ReactNode }) {
  return children;
}

/** For what measures touches and positions from the left: it stays as it is in Arabic. */
export function LeftToRight({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  return <View style={[style, { direction: 'ltr' }]}>{children}</View>;
}
