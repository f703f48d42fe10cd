import type { ReactNode } from 'react';

import { useIntl } from '#/components/intl';
import { PageBodyError, PageBodyLoading } from '#/components/page-bodies';
import type { Network } from '#/rules/records/networks';

import { NetworkContext, useAccount, useSWROrganizations } from './queries';
import { NETWORK_PATH, useQuery } from './request-cache';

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
  // Requests the first screen's data at the same time as the network.
  useAccount();
  useSWROrganizations();
  return <PageBodyLoading />;
}
