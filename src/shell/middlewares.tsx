import { useEffect, useEffectEvent, useRef } from 'react';

import { useIntl } from '#/components/intl';
import { useIsFocused, useNavigation } from '#/components/navigation';
import { identifyAnalyticsUser, setAnalyticsPerson } from '#/device/analytics';
import { appInfo } from '#/device/app-info';
import { setCrashReportContext, setCrashReportUser } from '#/device/crash-reports';
import { deleteDocuments } from '#/device/documents';
import { followLinks } from '#/device/links';
import { endNotifications, setBadgeCount } from '#/device/push';
import type { User } from '#/rules/records/users';

import { useChatsBadgeNumber, useLocationsBadgeNumber } from './badges';
import { usePurgeCache, useRefetchAll } from './cache-resets';
import { useQuietFetchers } from './fetchers';
import { getSignInParams } from './links';
import { getFirstUrl } from './navigation-container';
import {
  ACCOUNT_PATH,
  useAccount,
  useAccountUserEmail,
  useAccountUserFullName,
  useAccountUserId,
  useNetwork,
} from './queries';
import { NETWORK_PATH } from './request-cache';
import { useSession } from './session';
import { getWelcomeScreenStep } from './welcome';

export function MiddlewareAccountWelcome() {
  const navigation = useNavigation();
  const { data: account, error, isValidating, mutate: readAccount } = useAccount();
  const waitingLink = useRef<ReturnType<typeof getSignInParams>>(undefined);

  const takeAccount = useEffectEvent(() => {
    const step = account && getWelcomeScreenStep(account);
    // `merge` keeps the callback of a modal that is already open.
    if (step) navigation.navigate('ModalApplicationWelcome', { step }, { merge: true });
    if (account === undefined || error || !waitingLink.current) return;
    if (!account) navigation.navigate('ModalAuthPopup', waitingLink.current, { merge: true });
    waitingLink.current = undefined;
  });
  // After every fetch, even one that changed nothing: a link may wait for it, and a due step must reopen.
  useEffect(() => {
    if (!isValidating) takeAccount();
  }, [isValidating]);

  const takeLink = useEffectEvent((url: string) => {
    waitingLink.current = getSignInParams(url);
    // Read again: the session may have expired, and a due step must reopen above the link's screen.
    if (account) void readAccount();
    else takeAccount();
  });
  useEffect(() => {
    void getFirstUrl().then((url) => {
      if (url && getSignInParams(url)) takeLink(url);
    });
    return followLinks((url) => takeLink(url));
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

export function MiddlewareSession() {
  const { locale } = useIntl();
  const userId = useAccountUserId();
  const { fetchNetworkPut } = useQuietFetchers();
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

export function MiddlewareNavigation() {
  const navigation = useNavigation();
  const isModalOpen = !useIsFocused();
  useMemberChange((before) => {
    if (before && isModalOpen) navigation.popToTop();
  });
  return null;
}

export function MiddlewareSuite() {
  const purgeCache = usePurgeCache();
  const refetchAll = useRefetchAll();
  useMemberChange((before) => {
    if (!before) return refetchAll();
    purgeCache([NETWORK_PATH, ACCOUNT_PATH]);
    deleteDocuments();
    // Otherwise the phone would go on showing the member's messages.
    endNotifications();
  });
  return null;
}

function useMemberChange(callback: (before: User | null) => void) {
  const session = useSession();
  const lastMember = useRef(session);
  const takeMember = useEffectEvent(() => {
    const before = lastMember.current;
    lastMember.current = session;
    if (before !== undefined && before?.id !== session?.id) callback(before);
  });
  useEffect(() => {
    if (session !== undefined) takeMember();
  }, [session]);
}

export function MiddlewareNotificationBadge() {
  const count = useChatsBadgeNumber() + useLocationsBadgeNumber();
  // Not 0 on unmount: "Back" can close the app, and the phone would remove its notifications.
  useEffect(() => setBadgeCount(count), [count]);
  return null;
}
