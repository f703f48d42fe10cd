import type * as Phone from './press-place';

export const getPressTop: typeof Phone.getPressTop = ({ nativeEvent }) => {
  const event = nativeEvent as unknown as MouseEvent;
  // Keyboards click too, without a place.
  return event.detail > 0 ? event.offsetY : undefined;
};
