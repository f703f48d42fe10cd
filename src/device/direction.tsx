import type { ReactNode } from 'react';
import { I18nManager, View, type StyleProp, type ViewStyle } from 'react-native';

export function isRightToLeft(): boolean {
  return I18nManager.isRTL;
}

export function DirectionRoot({ children }: { children: ReactNode }) {
  return children;
}

/** For components that measure positions from the left: not mirrored in Arabic. */
export function LeftToRight({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  return <View style={[style, { direction: 'ltr' }]}>{children}</View>;
}
