import { spawnSync } from 'node:child_process';

const run = (command: string) =>
  spawnSync(command, { shell: true, stdio: 'inherit', env: { ...process.env, EXPO_NO_TELEMETRY: '1' } })
    .status ?? 1;

// Lets the phone reach the demo network of this machine.
if (run('adb reverse tcp:4000 tcp:4000') !== 0) {
  console.error(
    'No phone found. This needs the Android SDK, and a phone or emulator that "adb devices" lists.',
  );
  process.exit(1);
}
// The build alone would reuse a native project generated for other settings.
process.exit(run('expo prebuild --platform android --no-install') || run('expo run:android'));
