/** Animates outside the JavaScript thread, so typing and rendering don't stall it. */
export const onNativeDriver = { useNativeDriver: true };
