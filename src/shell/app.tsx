import { useEffect, useState, type ReactNode } from 'react';
import { ActivityIndicator, StatusBar, View } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';

import { IntlProvider } from '#/components/intl';
import { ThemeProviderNative, useThemeNative } from '#/components/theme';
import { startAnalytics } from '#/device/analytics';
import { build } from '#/device/build';
import { DirectionRoot } from '#/device/direction';
// Imported for its browser twin, which must run before the first animation.
import '#/device/flat-list';
import { KeyboardProvider } from '#/device/keyboard';
import type { AppIntl } from '#/rules/intl';

import { ChatsProvider } from './chats';
import { CrashBoundary } from './crash-boundary';
import { loadIntl } from './locale';
import {
  MiddlewareAccountWelcome,
  MiddlewareMixpanel,
  MiddlewareNotificationBadge,
  MiddlewareSentry,
  MiddlewareSession,
  MiddlewareSuite,
} from './middlewares';
import { NavigationContainerNative } from './navigation-container';
import { NetworkProviderNative } from './network';
import { LocationProvider } from './position';
import { MiddlewareFCMSyncNative } from './push';
import { RequestCacheProvider } from './request-cache';
import { RootDefaultNative } from './root';
import { VersionMiddlewareNative } from './version-check';

export function App() {
  return (
    <KeyboardProvider>
      <StatusBar barStyle="auto" />
      <ThemeProviderNative themeAccentColor={build.colorThemeAccent}>
        <SafeAreaProvider initialMetrics={initialWindowMetrics}>
          <DirectionRoot>
            <Background>
              <Providers />
            </Background>
          </DirectionRoot>
        </SafeAreaProvider>
      </ThemeProviderNative>
    </KeyboardProvider>
  );
}

/** Background of start pages, which have no navigator. */
function Background({ children }: { children: ReactNode }) {
  const { background } = useThemeNative();
  return <View style={{ flex: 1, backgroundColor: background }}>{children}</View>;
}

function Providers() {
  const { onBackground } = useThemeNative();
  const [intl, setIntl] = useState<AppIntl>();

  useEffect(() => {
    startAnalytics();
    loadIntl().then(setIntl);
  }, []);

  if (!intl) return <ActivityIndicator color={onBackground} style={{ flex: 1 }} />;
  return (
    <RequestCacheProvider>
      <IntlProvider value={intl}>
        <CrashBoundary>
          <NavigationContainerNative>
            <NetworkProviderNative>
              <VersionMiddlewareNative>
                <ChatsProvider>
                  <MiddlewareMixpanel />
                  <MiddlewareNotificationBadge />
                  <MiddlewareSentry />
                  <MiddlewareSession />
                  <MiddlewareFCMSyncNative />
                  <MiddlewareSuite />
                  <LocationProvider>
                    <RootDefaultNative />
                  </LocationProvider>
                  {/* After the navigator: it may open a modal at once. */}
                  <MiddlewareAccountWelcome />
                </ChatsProvider>
              </VersionMiddlewareNative>
            </NetworkProviderNative>
          </NavigationContainerNative>
        </CrashBoundary>
      </IntlProvider>
    </RequestCacheProvider>
  );
}
