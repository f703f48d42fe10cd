/** Timing that runs beside the JavaScript thread: typing and drawing don't stall it. */
export const onNativeDriver = { useNativeDriver: true };
