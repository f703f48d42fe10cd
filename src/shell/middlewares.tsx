import { useEffect, useEffectEvent, useRef } from 'react';

import { useIntl } from '#/components/intl';
import { useIsFocused, useNavigation } from '#/components/navigation';
import { identifyAnalyticsUser, setAnalyticsPerson } from '#/device/analytics';
import { appInfo } from '#/device/app-info';
import { setCrashReportContext, setCrashReportUser } from '#/device/crash-reports';
import { deleteDocuments } from '#/device/documents';
import { followLinks } from '#/device/links';
import { setBadgeCount } from '#/device/push';

import { useChatsBadgeNumber, useLocationsBadgeNumber } from './badges';
import { PAGED_KEY } from './cache';
import { usePurgeCache, useRefetchAll } from './cache-resets';
import { useNetworkFetchers } from './fetchers';
import { closeConversation, useSignInLink } from './navigation-container';
import {
  ACCOUNT_PATH,
  MEMBERSHIPS_MY_PATH,
  useAccount,
  useAccountUserEmail,
  useAccountUserFullName,
  useAccountUserId,
  useNetwork,
} from './queries';
import { NETWORK_PATH, useRequestCache } from './request-cache';
import { onUnauthorized } from './requests';
import { countSignOuts, useSession } from './session';
import { waitForTurn } from './turns';
import { getWelcomeScreenStep } from './welcome';

// Components that follow the session and render nothing.

/** Opens the welcome wizard while a step is due, and the sign-in modal for a sign-in link. */
export function MiddlewareAccountWelcome() {
  const navigation = useNavigation();
  const signInLink = useSignInLink();
  const { data: account, error, isValidating, mutate: readAccount } = useAccount();
  const waiting = useRef<{ link: typeof signInLink; signOuts: number }>(undefined);

  // Runs after each fetch of the account.
  const takeAccount = useEffectEvent(() => {
    const step = account && getWelcomeScreenStep(account);
    if (step) navigation.navigate('ModalApplicationWelcome', { step });
    // The link waits for the account, and is dropped if somebody is signed in.
    if (account === undefined || error || !waiting.current) return;
    const { link, signOuts } = waiting.current;
    waiting.current = undefined;
    if (!account && signOuts === countSignOuts()) navigation.navigate('ModalAuthPopup', link);
  });
  // The session may have expired unnoticed.
  const takeLink = useEffectEvent(() => (account ? void readAccount() : takeAccount()));
  useEffect(() => {
    if (!signInLink) return;
    waiting.current = { link: signInLink, signOuts: countSignOuts() };
    takeLink();
  }, [signInLink]);
  useEffect(() => {
    if (!isValidating) takeAccount();
  }, [isValidating]);
  // Reopens a due step above the screen that a link has opened.
  const checkAgain = useEffectEvent(() => {
    if (account) void readAccount();
  });
  useEffect(() => followLinks(() => checkAgain()), []);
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

/** After a 401, checks whether the session has expired. */
export function MiddlewareSuite() {
  const { data: account, mutate: readAccount } = useAccount();
  const takeRefusal = useEffectEvent((path: string) => {
    if (account && path !== ACCOUNT_PATH) void readAccount();
  });
  useEffect(() => onUnauthorized((path) => takeRefusal(path)), []);
  return null;
}

/**
 * Clears a member's data when they sign out: cached responses, modals, the open conversation, drafts. When
 * only their session expires, drafts are kept. If a modal is open then, they are asked to sign in again;
 * until they do, or close all modals, everything is kept.
 */
export function MiddlewareNavigation() {
  const navigation = useNavigation();
  const isModalOpen = !useIsFocused();
  const purgeCache = usePurgeCache();
  const refetchAll = useRefetchAll();
  const { cache } = useRequestCache();
  const session = useSession();
  const userId = session?.id;
  const isKnown = session !== undefined;
  /** The last member, and what is kept for them since their session expired. */
  const owner = useRef<{ userId?: string; signOuts: number; waiting?: 'everything' | 'typed' }>(undefined);

  const purge = (keep: string[] = []) => {
    purgeCache([NETWORK_PATH, ACCOUNT_PATH, ...keep]);
    deleteDocuments();
  };
  const leave = () => {
    if (isModalOpen) navigation.popToTop();
    closeConversation();
    purge();
  };
  const waitForOwner = (before: NonNullable<typeof owner.current>) => {
    if (before.waiting === 'typed') return;
    if (isModalOpen) {
      // A sign-in link may have opened it already.
      const isAsked = before.waiting || navigation.getState().routes.at(-1)?.name === 'ModalAuthPopup';
      if (!isAsked) navigation.navigate('ModalAuthPopup');
      before.waiting = 'everything';
    } else {
      before.waiting = 'typed';
      purge([...cache.keys()].filter((key) => !isRequest(key)));
    }
  };
  const takeSession = useEffectEvent(() => {
    const before = owner.current;
    const signOuts = countSignOuts();
    if (before?.userId && !userId && signOuts === before.signOuts) return waitForOwner(before);
    owner.current = { userId, signOuts };
    if (!before) {
      // The last run ended while they were asked to sign in.
      if (!userId && cache.get(MEMBERSHIPS_MY_PATH)?.data) leave();
    } else if (before.userId && before.userId !== userId) leave();
    else if (before.waiting || before.userId !== userId) refetchAll();
  });
  useEffect(() => {
    if (isKnown) takeSession();
  }, [isKnown, isModalOpen, userId]);
  return null;
}

/** Other cache keys are shared state, such as drafts. */
const isRequest = (key: string) => key.startsWith('/') || key.startsWith(PAGED_KEY);

/** The count on the app's icon. */
export function MiddlewareNotificationBadge() {
  const count = useChatsBadgeNumber() + useLocationsBadgeNumber();
  useEffect(() => setBadgeCount(count), [count]);
  useEffect(() => () => setBadgeCount(0), []);
  return null;
}
