import type { NativeScrollEvent } from 'react-native';

import { isRightToLeft } from './direction';

/** Phones measure scroll positions from the left edge, even in Arabic. */
export function getScrollDistance({
  contentOffset,
  contentSize,
  layoutMeasurement,
}: NativeScrollEvent): number {
  return isRightToLeft() ? contentSize.width - layoutMeasurement.width - contentOffset.x : contentOffset.x;
}
