import type { GestureResponderEvent } from 'react-native';

let last = { x: 0, y: 0 };

/** Whether a tap hits the same place as the one before. */
export function isInLastPlace({ nativeEvent: { pageX: x, pageY: y } }: GestureResponderEvent): boolean {
  const isNear = Math.hypot(x - last.x, y - last.y) < 24;
  last = { x, y };
  return isNear;
}
