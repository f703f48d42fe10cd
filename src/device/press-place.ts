import { useRef } from 'react';
import type { GestureResponderEvent, PressableProps } from 'react-native';

/**
 * `onPress` gets the distance from the view's top to where the finger went down, or undefined for a press by a
 * screen reader. Where it lifts, Android measures from whichever view is then below it.
 */
export function usePressAtTop(onPress: (top: number | undefined) => void): PressableProps {
  const top = useRef<number>(undefined);
  return {
    onPressIn({ nativeEvent }) {
      top.current = nativeEvent.locationY;
    },
    onPress({ nativeEvent }) {
      onPress(nativeEvent.locationY === undefined ? undefined : top.current);
    },
  };
}

let last = { x: 0, y: 0 };

/** Whether a press hits the same place as the one before. */
export function isInLastPlace({ nativeEvent: { pageX: x, pageY: y } }: GestureResponderEvent): boolean {
  const isNear = Math.hypot(x - last.x, y - last.y) < 24;
  last = { x, y };
  return isNear;
}
