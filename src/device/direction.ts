import { I18nManager } from 'react-native';

/** Whether the interface runs from right to left. */
export function isRightToLeft(): boolean {
  return I18nManager.isRTL;
}
