import { createContext, useContext, useEffect, useEffectEvent, useState, type ReactNode } from 'react';
import useSWR from 'swr';

import { ButtonRound } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { PageBodyError, PageBodyLoading, PageBodyNoData } from '#/components/page-bodies';
import { appInfo, openAppInStore } from '#/device/app-info';
import { useAppStateChange } from '#/device/app-state';
import { build } from '#/device/build';
import { getExceptionCode } from '#/rules/exceptions';
import { fillPath } from '#/rules/paths';
import type { Network } from '#/rules/records';

import { makeNetworkFetchers } from './requests';

const NetworkContext = createContext<Network | null>(null);

/** The operator of this build. Readable everywhere below `NetworkProviderNative`. */
export function useNetwork(): Network {
  const network = useContext(NetworkContext);
  if (!network) throw new Error('The network is read above NetworkProviderNative.');
  return network;
}

/** Requests that change something, and reads that are no queries of the cache. */
export function useNetworkFetchers() {
  return makeNetworkFetchers(useNetwork().id);
}

/** Shows what is below it once the network's record is there. */
export function NetworkProviderNative({ children }: { children: ReactNode }) {
  const { data, isLoading, mutate } = useSWR<{ network?: Network }>(
    fillPath('/networks/v1.0/:networkId', { networkId: build.networkId }),
  );
  const retry = () => void mutate();
  if (data?.network) return <NetworkContext value={data.network}>{children}</NetworkContext>;
  return isLoading ? <LoadingNetwork onRetry={retry} /> : <CannotStart onRetry={retry} />;
}

const PATIENCE = 15_000;

// A request may hang for minutes before the phone gives it up.
function LoadingNetwork({ onRetry }: { onRetry: () => void }) {
  const [attempt, setAttempt] = useState(1);
  const [slowAttempt, setSlowAttempt] = useState(0);
  useEffect(() => {
    const timer = setTimeout(() => setSlowAttempt(attempt), PATIENCE);
    return () => clearTimeout(timer);
  }, [attempt]);
  if (slowAttempt < attempt) return <PageBodyLoading />;
  return (
    <CannotStart
      onRetry={() => {
        setAttempt(attempt + 1);
        onRetry();
      }}
    />
  );
}

function CannotStart({ onRetry }: { onRetry: () => void }) {
  const intl = useIntl();
  return (
    <PageBodyError
      text={intl.formatMessage({
        id: 'components-page-error-no-app-config-text',
        defaultMessage: 'Could not start the app. Check your internet connection and try again.',
      })}
      onRetry={onRetry}
    />
  );
}

/** Blocks the app once the platform says that this version is too old. */
export function VersionMiddlewareNative({ children }: { children: ReactNode }) {
  const intl = useIntl();
  const { fetchNetworkGet } = useNetworkFetchers();
  const [isOutdated, setIsOutdated] = useState(false);

  const checkVersion = () =>
    fetchNetworkGet(`/mobile/v1.0/version?type=member&versionCode=${appInfo.buildNumber}`).catch((error: unknown) => {
      console.warn('Version check:', error);
      if (getExceptionCode(error) === 'EXCEPTION_DEPRECATED_APP_VERSION') setIsOutdated(true);
    });
  const checkAtStart = useEffectEvent(checkVersion);
  useEffect(() => void checkAtStart(), []);
  useAppStateChange((state) => {
    if (state === 'active') checkVersion();
  });

  if (!isOutdated) return children;
  return (
    <PageBodyNoData
      title={intl.formatMessage({
        id: 'suite-page-organization-version-outdated-title',
        defaultMessage: 'Your app is outdated',
      })}
      text={intl.formatMessage({
        id: 'suite-page-organization-version-outdated-title-desc',
        defaultMessage: 'Update the app to restore a full access to the location.',
      })}
      button={
        <ButtonRound
          label={intl.formatMessage({
            id: 'suite-page-organization-version-outdated-button-update',
            defaultMessage: 'Update',
          })}
          onPress={openAppInStore}
        />
      }
    />
  );
}

/** The page after a crash. */
export function PageBodyErrorBoundaryNative({ onPress }: { onPress: () => void }) {
  const intl = useIntl();
  return (
    <PageBodyError
      text={intl.formatMessage({
        id: 'page-error-crash-description-mobile',
        defaultMessage: 'The issue could be fixed already. Try updating the app.',
      })}
      button={
        <ButtonRound
          label={intl.formatMessage({ id: 'page-error-crash-action-mobile', defaultMessage: 'Update' })}
          onPress={onPress}
        />
      }
    />
  );
}
