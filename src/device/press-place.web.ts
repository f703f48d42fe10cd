import type * as Phone from './press-place';

export const usePressAtTop: typeof Phone.usePressAtTop = (onPress) => ({
  onPress({ nativeEvent }) {
    const event = nativeEvent as unknown as MouseEvent;
    // Keyboard clicks have no position.
    onPress(event.detail > 0 ? event.offsetY : undefined);
  },
});
