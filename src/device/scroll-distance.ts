import type { NativeScrollEvent } from 'react-native';

import { isRightToLeft } from './direction';

/** How far a sideways row is scrolled from its beginning. The phone counts from the left edge, also in Arabic. */
export function getScrollDistance({
  contentOffset,
  contentSize,
  layoutMeasurement,
}: NativeScrollEvent): number {
  return isRightToLeft() ? contentSize.width - layoutMeasurement.width - contentOffset.x : contentOffset.x;
}
