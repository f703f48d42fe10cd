import type { ReactNode } from 'react';
import { View, type StyleProp, type ViewStyle } from 'react-native';

document.documentElement.dir ||= navigator.language.startsWith('ar') ? 'rtl' : 'ltr';

// Gives each line its own direction, as on phones, not that of the first line.
const style = document.createElement('style');
style.textContent = '[dir=auto] { unicode-bidi: plaintext }';
document.head.append(style);

export function isRightToLeft(): boolean {
  return document.documentElement.dir === 'rtl';
}

/** `start` and `end` in styles follow this view's direction, not the document's. */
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
