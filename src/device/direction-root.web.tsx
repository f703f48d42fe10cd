import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

import { isRightToLeft } from './direction';

/** Styles that name a start and an end follow this view's direction, not that of the document. */
export function DirectionRoot({ children }: { children: ReactNode }) {
  const direction = { dir: isRightToLeft() ? 'rtl' : 'ltr' };
  return (
    <View {...direction} style={{ flex: 1 }}>
      {children}
    </View>
  );
}

export function LeftToRight({ style, children }: { style?: StyleProp<ViewStyle>; children: ReactNode }) {
  const direction = { dir: 'ltr' };
  return (
    <View {...direction} style={style}>
      {children}
    </View>
  );
}
