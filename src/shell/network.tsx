import type { ReactNode } from 'react';

import { useIntl } from '#/components/intl';
import { PageBodyError, PageBodyLoading } from '#/components/page-bodies';
import type { Network } from '#/rules/records/networks';

import { NetworkContext, useAccount, useSWROrganizations } from './queries';
import { NETWORK_PATH, useQuery } from './request-cache';

/** Renders its children once the network has loaded. */
export function NetworkProviderNative({ children }: { children: ReactNode }) {
  const intl = useIntl();
  const { data, isLoading, retry } = useQuery<{ network?: Network }>(NETWORK_PATH);
  if (data?.network) return <NetworkContext value={data.network}>{children}</NetworkContext>;
  if (isLoading) return <LoadingNetwork />;
  return (
    <PageBodyError
      text={intl.formatMessage({
        id: 'components-page-error-no-app-config-text',
        defaultMessage: 'Could not start the app. Check your internet connection and try again.',
      })}
      onRetry={retry}
    />
  );
}

function LoadingNetwork() {
  // Preloads the first screen's data, else requested only after the network has loaded.
  useAccount();
  useSWROrganizations();
  return <PageBodyLoading />;
}
