import { useEffect, useEffectEvent, useState, type ReactNode } from 'react';

import { ButtonRound } from '#/components/buttons';
import { useIntl } from '#/components/intl';
import { PageBodyNoData } from '#/components/page-bodies';
import { appInfo, openAppInStore } from '#/device/app-info';
import { useAppStateChange } from '#/device/app-state';
import { getExceptionCode } from '#/rules/exceptions';
import { fillPath } from '#/rules/paths';

import { useQuietFetchers } from './fetchers';

export function VersionMiddlewareNative({ children }: { children: ReactNode }) {
  const intl = useIntl();
  const { fetchNetworkGet } = useQuietFetchers();
  const [isOutdated, setIsOutdated] = useState(false);

  const checkVersion = () =>
    fetchNetworkGet(
      fillPath('/mobile/v1.0/version', {}, { type: 'member', versionCode: appInfo.buildNumber }),
    ).catch((error: unknown) => {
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
