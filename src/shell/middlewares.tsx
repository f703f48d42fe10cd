import { useContext, useEffect, useEffectEvent } from 'react';

import { useIntl } from '#/components/intl';
import { useNavigation } from '#/components/navigation';
import { identifyAnalyticsUser, setAnalyticsPerson } from '#/device/analytics';
import { appInfo } from '#/device/app-info';
import { onReturnToForeground } from '#/device/app-state';
import { setCrashReportContext, setCrashReportUser } from '#/device/crash-reports';
import { followLinks, getInitialLink } from '#/device/links';
import { setBadgeCount } from '#/device/push';
import type { Account } from '#/rules/records/users';

import { useChatsBadgeNumber, useLocationsBadgeNumber } from './badges';
import { RebuiltContext } from './crash-boundary';
import { getLinkPath, getSignInParams } from './links';
import {
  ACCOUNT_PATH,
  useAccountUserEmail,
  useAccountUserFullName,
  useAccountUserId,
  useNetwork,
  useNetworkFetchers,
} from './queries';
import { usePurgeCache } from './request-cache';
import { getStatus } from './requests';
import { useUserChange } from './user-change';
import { getWelcomeScreenStep } from './welcome';

// These follow the signed-in member and draw nothing.

/** Opens the welcome wizard while a step of it is due, and the sign-in for a link from a sign-in mail. */
export function MiddlewareAccountWelcome() {
  const navigation = useNavigation();
  const { fetchNetworkGet } = useNetworkFetchers();
  const isRebuilt = useContext(RebuiltContext);

  const checkAccount = useEffectEvent(async (link?: string) => {
    try {
      const account = await fetchNetworkGet<Account>(ACCOUNT_PATH, { cache: 'no-cache' });
      const step = getWelcomeScreenStep(account);
      if (step) navigation.navigate('ModalApplicationWelcome', { step, userLoggedIn: account.user });
    } catch (error) {
      console.warn('Account check:', error);
      const path = link && getLinkPath(link);
      const params = path && getSignInParams(path);
      if (params && getStatus(error) === 401) navigation.navigate('ModalAuthPopup', params);
    }
  });
  const checkAtStart = useEffectEvent(async () => {
    let link: string | undefined;
    try {
      if (!isRebuilt) link = await getInitialLink();
    } catch (error) {
      console.warn('The link that started the app is unknown:', error);
    }
    await checkAccount(link);
  });

  useEffect(() => {
    void checkAtStart();
    const stopLinks = followLinks((link) => checkAccount(link));
    const stopReturns = onReturnToForeground(() => checkAccount());
    return () => {
      stopLinks();
      stopReturns();
    };
  }, []);
  return null;
}

export function MiddlewareMixpanel() {
  const userId = useAccountUserId();
  const email = useAccountUserEmail();
  const name = useAccountUserFullName();
  useEffect(() => identifyAnalyticsUser(userId), [userId]);
  useEffect(() => {
    if (email) setAnalyticsPerson({ email, name });
  }, [email, name]);
  return null;
}

export function MiddlewareSentry() {
  const id = useAccountUserId();
  const email = useAccountUserEmail();
  const { id: networkId, title: networkTitle } = useNetwork();
  useEffect(() => setCrashReportContext('App', { networkId, networkTitle }), [networkId, networkTitle]);
  useEffect(() => setCrashReportUser(id ? { id, email } : null), [id, email]);
  return null;
}

/** Tells the platform which app, language and system the member uses. */
export function MiddlewareSession() {
  const { locale } = useIntl();
  const userId = useAccountUserId();
  const { fetchNetworkPut } = useNetworkFetchers();
  const report = useEffectEvent(() => {
    const { version: appVersion, platformVersion } = appInfo;
    fetchNetworkPut('/auth/v1.0', { appVersion, locale, platformVersion }).catch((error: unknown) =>
      console.warn('The session was not reported:', error),
    );
  });
  useEffect(() => {
    if (userId) report();
  }, [locale, userId]);
  return null;
}

/** Empties the cache when the member goes: what it holds is theirs. */
export function MiddlewareSuite() {
  const purgeCache = usePurgeCache();
  useUserChange((userId, before) => {
    if (!before) return;
    // Another member can be signed in already, and their screens are open.
    purgeCache(userId ? { keep: [ACCOUNT_PATH], revalidate: true } : {});
  });
  return null;
}

/** The count on the app's icon. */
export function MiddlewareNotificationBadge() {
  const count = useChatsBadgeNumber() + useLocationsBadgeNumber();
  useEffect(() => setBadgeCount(count), [count]);
  useEffect(() => () => setBadgeCount(0), []);
  return null;
}
