import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

// A phone mirrors the app by its own language; in a browser the page has to say so.
document.documentElement.dir ||= navigator.language.startsWith('ar') ? 'rtl' : 'ltr';

// Nor does a phone take the direction of a text's first line for those that follow.
const style = document.createElement('style');
style.textContent = '[dir=auto] { unicode-bidi: plaintext }';
document.head.append(style);

/** Whether the interface runs from right to left. */
export function isRightToLeft(): boolean {
  return document.documentElement.dir === 'rtl';
}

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
