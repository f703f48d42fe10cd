import type { ReactNode } from 'react';

import { useIntl } from '#/components/intl';
import { PageBodyError, PageBodyLoading } from '#/components/page-bodies';

import { NetworkContext, useAccount, useSWROrganizations } from './queries';
import { fetchNetwork, NETWORK_PATH, useQuery } from './request-cache';

/** Shows what is below it once the network's record is there. */
export function NetworkProviderNative({ children }: { children: ReactNode }) {
  const intl = useIntl();
  const { data, isLoading, retry } = useQuery(NETWORK_PATH, { fetcher: fetchNetwork });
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
  // The first screen needs them: on a first start they load together with the network, not after it.
  useAccount();
  useSWROrganizations();
  return <PageBodyLoading />;
}
