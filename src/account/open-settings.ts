import { useTask } from '#/components/task';
import { openAppSettings } from '#/device/app-settings';

export function useOpenSettings() {
  const { run } = useTask('The settings did not open:');
  return () => run(openAppSettings);
}
