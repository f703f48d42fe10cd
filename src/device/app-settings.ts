import { Linking } from 'react-native';

/** Opens the app's own page in the system's settings: notifications, permissions, its language. */
export const openAppSettings = (): Promise<void> => Linking.openSettings();
