import type { NativeScrollEvent } from 'react-native';

/** In Arabic, browsers have scroll positions below 0. */
export function getScrollDistance({ contentOffset }: NativeScrollEvent): number {
  return Math.abs(contentOffset.x);
}
