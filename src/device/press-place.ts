import type { GestureResponderEvent } from 'react-native';

/** How far below the top of what was pressed; nothing where a screen reader pressed it. */
export function getPressTop({ nativeEvent }: GestureResponderEvent): number | undefined {
  return nativeEvent.locationY;
}
