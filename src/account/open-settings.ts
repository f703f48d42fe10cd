import { useIntl } from '#/components/intl';
import { alertError } from '#/device/alerts';
import { openAppSettings } from '#/device/app-settings';
import { getAlertErrorOptions } from '#/rules/exceptions';

/** Opens the app's page in the system's settings, or tells the member that it can't. */
export function useOpenSettings() {
  const intl = useIntl();
  return async () => {
    try {
      await openAppSettings();
    } catch (error) {
      console.warn('The settings did not open:', error);
      alertError(getAlertErrorOptions(error, intl));
    }
  };
}
