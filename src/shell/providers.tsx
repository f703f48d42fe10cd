import { Component, useEffect, useState, type ReactNode } from 'react';

import { IntlProvider } from '#/components/intl';
import { PageBodyLoading } from '#/components/page-bodies';
import { startAnalytics } from '#/device/analytics';
import { openAppInStore } from '#/device/app-info';
import { reportCrash } from '#/device/crash-reports';
import { storage } from '#/device/storage';
import type { AppIntl } from '#/rules/intl';

import { readSWRCache, type CacheEntries } from './cache';
import { ChatsProvider } from './chats';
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
import { NetworkProviderNative, PageBodyErrorBoundaryNative, VersionMiddlewareNative } from './network';
import { LocationProvider } from './position';
import { MiddlewareFCMSyncNative } from './push';
import { RebuiltContext } from './rebuilt';
import { fetchCached, RequestCacheProvider, usePurgeCache, useRequestCache } from './request-cache';
import { RootDefaultNative } from './root';

/** Starts what the app needs before its first screen, then builds the tree that every screen lives in. */
export function Providers() {
  const [entries] = useState<CacheEntries>(() => readSWRCache({ storage }));
  const [intl, setIntl] = useState<AppIntl>();

  useEffect(() => {
    try {
      startAnalytics();
    } catch (error) {
      console.warn('Analytics did not start:', error);
    }
    loadIntl().then(setIntl);
  }, []);

  if (!intl) return <PageBodyLoading />;
  return (
    <RequestCacheProvider entries={entries}>
      <IntlProvider value={intl}>
        <CrashBoundary>
          <NavigationContainerNative>
            <NetworkProviderNative>
              <VersionMiddlewareNative>
                <ChatsProvider>
                  <MiddlewareAccountWelcome />
                  <MiddlewareMixpanel />
                  <MiddlewareNotificationBadge />
                  <MiddlewareSentry />
                  <MiddlewareSession />
                  <MiddlewareFCMSyncNative />
                  <MiddlewareSuite />
                  <LocationProvider>
                    <RootDefaultNative />
                  </LocationProvider>
                </ChatsProvider>
              </VersionMiddlewareNative>
            </NetworkProviderNative>
          </NavigationContainerNative>
        </CrashBoundary>
      </IntlProvider>
    </RequestCacheProvider>
  );
}

/** Replaces the app by the crash page when a component throws while it is drawn. */
function CrashBoundary({ children }: { children: ReactNode }) {
  const purgeCache = usePurgeCache();
  const { cache, mutate } = useRequestCache();

  const update = async (reset: () => void) => {
    openAppInStore();
    try {
      purgeCache();
      // No screen is there that would ask.
      const networkKeys = [...cache.keys()].filter((key) => key.includes('/networks/v1.0'));
      await Promise.all(networkKeys.map((key) => mutate(key, fetchCached(key), { revalidate: false })));
      reset();
    } catch (error) {
      console.warn('The app could not be built again:', error);
    }
  };
  return <ErrorBoundary onUpdate={update}>{children}</ErrorBoundary>;
}

type BoundaryProps = { children: ReactNode; onUpdate: (reset: () => void) => void };

class ErrorBoundary extends Component<BoundaryProps, { hasCrashed: boolean; isRebuilt: boolean }> {
  override state = { hasCrashed: false, isRebuilt: false };

  static getDerivedStateFromError() {
    return { hasCrashed: true };
  }

  override componentDidCatch(error: unknown) {
    reportCrash(error);
  }

  override render() {
    if (!this.state.hasCrashed) {
      return <RebuiltContext value={this.state.isRebuilt}>{this.props.children}</RebuiltContext>;
    }
    const reset = () => this.setState({ hasCrashed: false, isRebuilt: true });
    return <PageBodyErrorBoundaryNative onPress={() => this.props.onUpdate(reset)} />;
  }
}
