import { useTask } from '#/components/task';
import { openAppSettings } from '#/device/app-settings';

/** Opens the app's page in the system's settings, or shows an alert. */
export function useOpenSettings() {
  const { run } = useTask('The settings did not open:');
  return () => run(openAppSettings);
}
