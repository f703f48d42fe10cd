import type { GestureResponderEvent } from 'react-native';

/** The press's distance from the view's top; `undefined` from a screen reader. */
export function getPressTop({ nativeEvent }: GestureResponderEvent): number | undefined {
  return nativeEvent.locationY;
}
