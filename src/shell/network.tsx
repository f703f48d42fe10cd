import { useEffect, useState, type ReactNode } from 'react';

import { useIntl } from '#/components/intl';
import { PageBodyError, PageBodyLoading } from '#/components/page-bodies';

import { NetworkContext, useAccount, useSWROrganizations } from './queries';
import { fetchNetwork, NETWORK_PATH, useQuery } from './request-cache';

/** Shows what is below it once the network's record is there. */
export function NetworkProviderNative({ children }: { children: ReactNode }) {
  const { data, isLoading, retry } = useQuery(NETWORK_PATH, { fetcher: fetchNetwork });
  if (data?.network) return <NetworkContext value={data.network}>{children}</NetworkContext>;
  return isLoading ? <LoadingNetwork onRetry={retry} /> : <CannotStart onRetry={retry} />;
}

const PATIENCE = 15_000;

// A request may hang for a minute before it is given up.
function LoadingNetwork({ onRetry }: { onRetry: () => void }) {
  // The first screen needs them: on a first start they come together with the network, not after it.
  useAccount();
  useSWROrganizations();
  const [isSlow, setIsSlow] = useState(false);
  useEffect(() => {
    if (isSlow) return undefined;
    const timer = setTimeout(() => setIsSlow(true), PATIENCE);
    return () => clearTimeout(timer);
  }, [isSlow]);
  if (!isSlow) return <PageBodyLoading />;
  return (
    <CannotStart
      onRetry={() => {
        setIsSlow(false);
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
