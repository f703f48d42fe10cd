import type { ReactNode } from 'react';
import { I18nManager, View, type StyleProp, type ViewStyle } from 'react-native';

export function isRightToLeft(): boolean {
  return I18nManager.isRTL;
}

/** At a change of language, Android would mirror a running app, but `isRightToLeft` keeps its value. */
export function DirectionRoot({ children }: { children: ReactNode }) {
  return <View style={{ flex: 1, direction: isRightToLeft() ? 'rtl' : 'ltr' }}>{children}</View>;
}

/** For components that measure positions from the left: not mirrored in Arabic. */
export function LeftToRight({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  return <View style={[style, { direction: 'ltr' }]}>{children}</View>;
}
