import type { GestureResponderEvent } from 'react-native';

let last = { time: 0, x: 0, y: 0 };

export function isSecondTap({ nativeEvent }: GestureResponderEvent): boolean {
  // Not the event's `timeStamp`: on a busy phone, that is much later than the touch.
  const { pageX: x, pageY: y, timestamp: time } = nativeEvent;
  const isSecond = time - last.time < 500 && Math.hypot(x - last.x, y - last.y) < 24;
  last = { time, x, y };
  return isSecond;
}
