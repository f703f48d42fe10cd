import * as Application from 'expo-application';
import * as Device from 'expo-device';
import { Platform } from 'react-native';

import { build } from './build';
import { openURLWithSystem } from './open-address';

export const appInfo = {
  version: Application.nativeApplicationVersion ?? build.appVersion,
  buildNumber: Number(Application.nativeBuildVersion ?? 1),
  deviceModel: Device.modelName ?? undefined,
  platform: Device.osName ?? Platform.OS,
  platformVersion: Device.osVersion ?? String(Platform.Version ?? ''),
  apiLevel: Number(Platform.Version) || 0,
};

export function openAppInStore() {
  void openURLWithSystem(`market://details?id=${Application.applicationId}`);
}
