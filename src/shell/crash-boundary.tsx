import { Component, createContext, useEffect, useState, type ReactNode } from 'react';

import { ButtonRound } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { PageBodyError } from '#/components/page-bodies';
import { openAppInStore } from '#/device/app-info';
import { reportCrash } from '#/device/crash-reports';

import { usePurgeCache } from './cache-resets';
import { fetchNetwork, NETWORK_PATH, useRequestCache } from './request-cache';

/** Whether the app was remounted after a crash: its start link must not reopen the crashed screen. */
export const RebuiltContext = createContext(false);

/** Catches render errors of the app or one screen, so that a broken record leaves other screens usable. */
export function CrashBoundary({ children }: { children: ReactNode }) {
  const { cache } = useRequestCache();
  // Cached data that crashes the start would crash the next one, too.
  return <ErrorBoundary onCrash={() => hasStarted || cache.distrust(true)}>{children}</ErrorBoundary>;
}

let hasStarted = false;

/** Rendered in each screen: the start is over once the first one has mounted. */
export function MarkStarted() {
  useEffect(() => void (hasStarted = true), []);
  return null;
}

type BoundaryProps = { children: ReactNode; onCrash: () => void };

class ErrorBoundary extends Component<BoundaryProps, { hasCrashed: boolean; isRebuilt: boolean }> {
  override state = { hasCrashed: false, isRebuilt: false };

  static getDerivedStateFromError() {
    return { hasCrashed: true };
  }

  override componentDidCatch(error: unknown) {
    this.props.onCrash();
    reportCrash(error);
  }

  override render() {
    const { hasCrashed, isRebuilt } = this.state;
    if (!hasCrashed) return <RebuiltContext value={isRebuilt}>{this.props.children}</RebuiltContext>;
    return (
      <PageBodyErrorBoundaryNative onUpdated={() => this.setState({ hasCrashed: false, isRebuilt: true })} />
    );
  }
}

/** "Update" opens the store, purges the cache and remounts what crashed. */
function PageBodyErrorBoundaryNative({ onUpdated }: { onUpdated: () => void }) {
  const intl = useIntl();
  const purgeCache = usePurgeCache();
  const { mutate } = useRequestCache();
  const [isUpdating, setIsUpdating] = useState(false);

  const update = async () => {
    openAppInStore();
    setIsUpdating(true);
    try {
      await mutate(NETWORK_PATH, fetchNetwork(NETWORK_PATH), { revalidate: false });
      purgeCache([NETWORK_PATH]);
      onUpdated();
    } catch (error) {
      console.warn('The app could not be built again:', error);
      setIsUpdating(false);
    }
  };
  return (
    <PageBodyError
      text={intl.formatMessage({
        id: 'page-error-crash-description-mobile',
        defaultMessage: 'The issue could be fixed already. Try updating the app.',
      })}
      button={
        <ButtonRound
          label={intl.formatMessage({ id: 'page-error-crash-action-mobile', defaultMessage: 'Update' })}
          isLoading={isUpdating}
          onPress={() => void update()}
        />
      }
    />
  );
}
