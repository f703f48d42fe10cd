import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';

import { ThemeProviderNative } from '#/components/theme';
import { build } from '#/device/build';
import { KeyboardProvider } from '#/device/keyboard-provider';

import { Providers } from './providers';

export function App() {
  return (
    <KeyboardProvider>
      <ThemeProviderNative themeAccentColor={build.colorThemeAccent}>
        <SafeAreaProvider initialMetrics={initialWindowMetrics}>
          <Providers />
        </SafeAreaProvider>
      </ThemeProviderNative>
    </KeyboardProvider>
  );
}
