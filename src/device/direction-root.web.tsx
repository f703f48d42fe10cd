import type { ReactNode } from 'react';
import { View } from 'react-native';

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
