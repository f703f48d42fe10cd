import type * as Phone from './press-place';

export const getPressTop: typeof Phone.getPressTop = ({ nativeEvent }) => {
  const event = nativeEvent as unknown as MouseEvent;
  // Keyboard clicks have no position.
  return event.detail > 0 ? event.offsetY : undefined;
};
