/** Browsers have no such driver, and a warning for whoever asks for it. */
export const onNativeDriver = { useNativeDriver: false };
