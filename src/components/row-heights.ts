/** Long lists rely on these heights to place rows without measuring. */
export const BUTTON_FULL_HEIGHT = 64;
export const BUTTON_FULL_SMALL_HEIGHT = 56;
export const BUTTON_3_LINES_HEIGHT = 88;
export const BUTTON_FULL_WITH_PHOTO_HEIGHT = BUTTON_FULL_HEIGHT;
