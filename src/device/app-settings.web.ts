import type * as Phone from './app-settings';

export const openAppSettings: typeof Phone.openAppSettings = async () => {
  throw new Error('A browser has no settings of the app.');
};
