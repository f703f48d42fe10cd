import type { GestureResponderEvent } from 'react-native';

/** Undefined for a press by a screen reader. */
export function getPressTop({ nativeEvent }: GestureResponderEvent): number | undefined {
  return nativeEvent.locationY;
}
