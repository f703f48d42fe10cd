import * as Application from 'expo-application';
import { Linking, Platform } from 'react-native';

import { build } from './build';

export const appInfo = {
  version: Application.nativeApplicationVersion ?? build.appVersion,
  buildNumber: Number(Application.nativeBuildVersion ?? 1),
  platformVersion: String(Platform.Version ?? ''),
  /** The level of the phone's system interface; permission rules change with it. */
  apiLevel: Number(Platform.Version) || 0,
};

export function openAppInStore() {
  openAddress(`market://details?id=${Application.applicationId}`);
}

function openAddress(address: string) {
  Linking.openURL(address).catch((error: unknown) => console.warn('Could not open the store:', error));
}
