import type { NativeScrollEvent } from 'react-native';

/** A horizontal row's scroll distance from its start. In Arabic, browsers count below 0. */
export function getScrollDistance({ contentOffset }: NativeScrollEvent): number {
  return Math.abs(contentOffset.x);
}
