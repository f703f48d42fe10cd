export const onNativeDriver = { useNativeDriver: true };
