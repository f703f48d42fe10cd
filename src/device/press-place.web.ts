import type * as Phone from './press-place';

export const usePressAtTop: typeof Phone.usePressAtTop = (onPress) => ({
  onPress({ nativeEvent }) {
    const event = nativeEvent as unknown as MouseEvent;
    // Keyboard clicks have no position.
    onPress(event.detail > 0 ? event.offsetY : undefined);
  },
});

/** Browsers count quick clicks in one place. Presses by key come without `nativeEvent`. */
export const isInLastPlace: typeof Phone.isInLastPlace = (event) =>
  (event as unknown as MouseEvent).detail > 1;
