import type { NativeScrollEvent } from 'react-native';

/** How far a sideways row is scrolled from its beginning. Browsers count down from there in Arabic. */
export function getScrollDistance({ contentOffset }: NativeScrollEvent): number {
  return Math.abs(contentOffset.x);
}
