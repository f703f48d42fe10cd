import type * as Phone from './tap-place';

/** Browsers count quick clicks in one place. Presses by key come without `nativeEvent`. */
export const isInLastPlace: typeof Phone.isInLastPlace = (event) =>
  (event as unknown as MouseEvent).detail > 1;
