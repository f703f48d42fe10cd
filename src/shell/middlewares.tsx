import { useEffect, useEffectEvent, useRef } from 'react';

import { useIntl } from '#/components/intl';
import { useNavigation } from '#/components/navigation';
import { identifyAnalyticsUser, setAnalyticsPerson } from '#/device/analytics';
import { appInfo } from '#/device/app-info';
import { setCrashReportContext, setCrashReportUser } from '#/device/crash-reports';
import { setBadgeCount } from '#/device/push';

import { useChatsBadgeNumber, useLocationsBadgeNumber } from './badges';
import { usePurgeCache, useRefetchAll } from './cache-resets';
import { useNetworkFetchers } from './fetchers';
import { useSignInLink } from './navigation-container';
import {
  ACCOUNT_PATH,
  useAccount,
  useAccountUserEmail,
  useAccountUserFullName,
  useAccountUserId,
  useNetwork,
} from './queries';
import { NETWORK_PATH } from './request-cache';
import { onUnauthorized } from './requests';
import { useUserChange } from './session';
import { waitForTurn } from './turns';
import { getWelcomeScreenStep } from './welcome';

// These follow the signed-in member and draw nothing.

/** Opens the welcome wizard while a step of it is due, and the sign-in for a link from a sign-in mail. */
export function MiddlewareAccountWelcome() {
  const navigation = useNavigation();
  const signInLink = useSignInLink();
  const { data: account, isValidating, mutate: readAccount } = useAccount();
  const followed = useRef<object>(undefined);

  // At the start, at each return to the app, and when somebody signs in.
  const takeAccount = useEffectEvent(() => {
    const step = account && getWelcomeScreenStep(account);
    if (step) navigation.navigate('ModalApplicationWelcome', { step });
    if (account !== null || !signInLink || signInLink === followed.current) return;
    followed.current = signInLink;
    navigation.navigate('ModalAuthPopup', signInLink);
  });
  // A session can be over without the app having noticed.
  const askAgain = useEffectEvent(() => void (account && readAccount()));
  useEffect(() => {
    if (signInLink) askAgain();
  }, [signInLink]);
  useEffect(() => {
    if (!isValidating) takeAccount();
  }, [isValidating, signInLink]);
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
    waitForTurn()
      .then(() => fetchNetworkPut('/auth/v1.0', { appVersion, locale, platformVersion }))
      .catch((error: unknown) => console.warn('The session was not reported:', error));
  });
  useEffect(() => {
    if (userId) report();
  }, [locale, userId]);
  return null;
}

/**
 * Keeps what is shown in step with who is signed in: what the cache holds of a member goes with them, and what is in
 * view is asked for again. A refusal for want of a session tells that the last one is over.
 */
export function MiddlewareSuite() {
  const purgeCache = usePurgeCache();
  const refetchAll = useRefetchAll();
  const { data: account, mutate: readAccount } = useAccount();
  useUserChange((_, before) => {
    if (before) purgeCache([NETWORK_PATH, ACCOUNT_PATH]);
    else refetchAll();
  });
  const takeRefusal = useEffectEvent((path: string) => {
    if (account && path !== ACCOUNT_PATH) void readAccount();
  });
  useEffect(() => onUnauthorized((path) => takeRefusal(path)), []);
  return null;
}

/** The count on the app's icon. */
export function MiddlewareNotificationBadge() {
  const count = useChatsBadgeNumber() + useLocationsBadgeNumber();
  useEffect(() => setBadgeCount(count), [count]);
  useEffect(() => () => setBadgeCount(0), []);
  return null;
}
