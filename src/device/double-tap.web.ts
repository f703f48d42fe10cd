import type * as Phone from './double-tap';

/** Browsers count the clicks in one place. Presses by key come without `nativeEvent`. */
export const isSecondTap: typeof Phone.isSecondTap = (event) => (event as unknown as MouseEvent).detail > 1;
