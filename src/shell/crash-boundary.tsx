import { Component, useState, type ReactNode } from 'react';

import { ButtonRound } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { PageBodyError } from '#/components/page-bodies';
import { openAppInStore } from '#/device/app-info';
import { reportCrash } from '#/device/crash-reports';

import { usePurgeCache } from './cache-resets';
import { fetchForCache, NETWORK_PATH, useRequestCache } from './request-cache';

export class CrashBoundary extends Component<{ children: ReactNode }, { hasCrashed: boolean }> {
  override state = { hasCrashed: false };

  static getDerivedStateFromError() {
    return { hasCrashed: true };
  }

  override componentDidCatch(error: unknown) {
    reportCrash(error);
  }

  override render() {
    if (!this.state.hasCrashed) return this.props.children;
    return <PageBodyErrorBoundaryNative onUpdated={() => this.setState({ hasCrashed: false })} />;
  }
}

function PageBodyErrorBoundaryNative({ onUpdated }: { onUpdated: () => void }) {
  const intl = useIntl();
  const purgeCache = usePurgeCache();
  const { mutate } = useRequestCache();
  const [isUpdating, setIsUpdating] = useState(false);

  const update = async () => {
    openAppInStore();
    setIsUpdating(true);
    try {
      await mutate(NETWORK_PATH, fetchForCache(NETWORK_PATH), { revalidate: false });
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
