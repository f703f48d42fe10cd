/** Browsers have no native driver, and log a warning if asked for it. */
export const onNativeDriver = { useNativeDriver: false };
