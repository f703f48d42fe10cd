import { StatusBar } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';

import { ThemeProviderNative } from '#/components/theme';
import { build } from '#/device/build';
import { DirectionRoot } from '#/device/direction-root';
import { KeyboardProvider } from '#/device/keyboard-provider';

import { Providers } from './providers';

export function App() {
  return (
    <KeyboardProvider>
      <StatusBar barStyle="auto" />
      <ThemeProviderNative themeAccentColor={build.colorThemeAccent}>
        <SafeAreaProvider initialMetrics={initialWindowMetrics}>
          <DirectionRoot>
            <Providers />
          </DirectionRoot>
        </SafeAreaProvider>
      </ThemeProviderNative>
    </KeyboardProvider>
  );
}
