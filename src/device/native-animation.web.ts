export const onNativeDriver = { useNativeDriver: false };
