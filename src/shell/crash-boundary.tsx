import { Component, createContext, type ReactNode } from 'react';

import { ButtonRound } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { PageBodyError } from '#/components/page-bodies';
import { openAppInStore } from '#/device/app-info';
import { reportCrash } from '#/device/crash-reports';

import { fetchCached, NETWORK_PATH, usePurgeCache, useRequestCache } from './request-cache';

/**
 * Whether the app was built again after a crash. What started it must not open the screen that crashed a second
 * time.
 */
export const RebuiltContext = createContext(false);

/** Replaces the app by the crash page when a component throws while it is drawn. */
export function CrashBoundary({ children }: { children: ReactNode }) {
  const purgeCache = usePurgeCache();
  const { mutate } = useRequestCache();

  const update = async (reset: () => void) => {
    openAppInStore();
    try {
      purgeCache();
      // No screen is there that would ask.
      await mutate(NETWORK_PATH, fetchCached(NETWORK_PATH), { revalidate: false });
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

function PageBodyErrorBoundaryNative({ onPress }: { onPress: () => void }) {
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
