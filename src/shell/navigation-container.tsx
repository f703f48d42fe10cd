import {
  createNavigationContainerRef,
  DarkTheme,
  DefaultTheme,
  getActionFromState,
  NavigationContainer,
  type LinkingOptions,
  type NavigationState,
  type ParamListBase,
  type PartialState,
} from '@react-navigation/native';
import {
  createContext,
  useContext,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
  type ReactNode,
} from 'react';
import { useColorScheme } from 'react-native';

import { useThemeNative } from '#/components/theme';
import { logScreenView } from '#/device/analytics';
import { build } from '#/device/build';
import { isRightToLeft } from '#/device/direction';
import { followLinks, getInitialLink } from '#/device/links';
import { getInitialMessage, onNotificationTap, type PushMessage } from '#/device/push';
import { fillPath } from '#/rules/paths';

import { useRefetchFamilies } from './cache-resets';
import { RebuiltContext } from './crash-boundary';
import { getLinkPath, getSignInParams, linkPrefixes, resolvePath } from './links';
import { getChangedFamilies, getPayloadAction, getPushNotificationUrl } from './push-actions';
import { stacks, type StackRoute, type TabName } from './routes';

const tabs = Object.entries(stacks);
const linkRoutes = tabs.flatMap(([tab, routes]) => routes.map(({ name }) => ({ tab, name })));

const container = createNavigationContainerRef<ParamListBase>();

/** What started the app. The phone may never tell: the app starts without a link rather than not at all. */
const startUrl = Promise.race([
  askForStartUrl(),
  new Promise<undefined>((resolve) => setTimeout(resolve, 1500)),
]);

// Never another one: with it, everything that can be pressed would be drawn again.
const linking: LinkingOptions<ParamListBase> = {
  prefixes: linkPrefixes,
  config: {
    screens: {
      TabsHome: {
        screens: Object.fromEntries(tabs.map(([tab, routes]) => [tab, { screens: getScreens(routes) }])),
      },
    },
  } as LinkingOptions<ParamListBase>['config'],
  getInitialURL: async () => (await startUrl) ?? null,
  // The container's own way would leave out the browser; `openUrl` follows links and taps on both.
  subscribe: () => () => {},
  getStateFromPath: getStateForPath,
  getPathFromState: getPathOfScreen,
};

type SignInLink = ReturnType<typeof getSignInParams>;

const SignInLinkContext = createContext<SignInLink>(undefined);

/** Of the latest link from a sign-in mail, also of one that was tapped before the app could start. */
export const useSignInLink = () => useContext(SignInLinkContext);

/** The path of an app link or of a notification opens its screen; the first one comes from what started the app. */
export function NavigationContainerNative({ children }: { children: ReactNode }) {
  const theme = useThemeNative();
  const isDark = useColorScheme() === 'dark';
  const [signInLink, setSignInLink] = useState<SignInLink>();
  const isRebuilt = useContext(RebuiltContext);
  const lastRouteName = useRef<string>(undefined);
  const earlyUrl = useRef<string>(undefined);
  const refetchFamilies = useRefetchFamilies();

  const follow = useEffectEvent((url: string | undefined) => {
    const params = getSignInLink(url);
    if (params) setSignInLink(params);
    else if (container.isReady()) openUrl(url);
    // The app is still loading, or waits for a connection.
    else earlyUrl.current = url;
  });
  const followTap = useEffectEvent((message: PushMessage) => {
    // The screen that it opens may have been open already.
    refetchFamilies(getChangedFamilies(getPayloadAction(message.data)));
    follow(getUrlFromNotification(message));
  });

  useEffect(() => {
    if (!isRebuilt) void startUrl.then((url) => setSignInLink(getSignInLink(url)));
    const stopTaps = onNotificationTap((message) => followTap(message));
    const stopLinks = followLinks((link) => follow(link));
    return () => {
      stopTaps();
      stopLinks();
    };
  }, [isRebuilt]);
  const base = isDark ? DarkTheme : DefaultTheme;

  return (
    <NavigationContainer
      ref={container}
      linking={linking}
      initialState={isRebuilt ? { routes: [{ name: 'TabsHome' }] } : undefined}
      direction={isRightToLeft() ? 'rtl' : 'ltr'}
      documentTitle={{ enabled: false }}
      theme={{
        ...base,
        colors: {
          ...base.colors,
          background: theme.background,
          border: theme.surfaceVariant,
          card: theme.surface,
          primary: theme.primary,
          text: theme.onSurface,
        },
      }}
      onReady={() => {
        lastRouteName.current = container.getCurrentRoute()?.name;
        openUrl(earlyUrl.current);
      }}
      onStateChange={() => {
        const name = container.getCurrentRoute()?.name;
        // Where the app starts is no change of screen.
        const isMoved = lastRouteName.current !== undefined && name !== lastRouteName.current;
        if (container.isReady()) lastRouteName.current = name;
        if (isMoved && name) logScreenView(name);
      }}
    >
      <SignInLinkContext value={signInLink}>{children}</SignInLinkContext>
    </NavigationContainer>
  );
}

/** The app's link for a message, or for the content of a notification. */
export function getUrlFromNotification(notification: PushMessage | null | undefined): string | undefined {
  const action = getPayloadAction(notification?.data);
  return action && `${build.linkScheme}://${getPushNotificationUrl(action).slice(1)}`;
}

function openUrl(url: string | undefined) {
  const path = url && getLinkPath(url);
  const state = path && getStateForPath(path);
  const action = state && getActionFromState(state);
  if (action) container.dispatch(action);
}

function getScreens(routes: StackRoute[]): Record<string, string> {
  return Object.fromEntries(routes.map(({ name }) => [name, name]));
}

function getStateForPath(path: string): PartialState<NavigationState> | undefined {
  const target = resolvePath(path, linkRoutes);
  if (!target) return undefined;
  const { tab, name, params } = target;
  const first = stacks[tab as TabName][0]!;
  // Beneath the screen that a link opens at the start stands its tab's first screen; later links add none.
  const beneath = container.isReady() || name === first.name ? [] : [{ name: first.name }];
  const screens = [...beneath, { name, params }];
  return {
    routes: [{ name: 'TabsHome', state: { routes: [{ name: tab, state: { routes: screens } }] } }],
  };
}

// For the browser's address line: modals have no path of their own and show that of the screen below.
function getPathOfScreen(state: NavigationState | PartialState<NavigationState>): string {
  const home = state.routes[0];
  const tab = home?.state?.routes[home.state.index ?? 0];
  const screen = tab?.state?.routes[tab.state.index ?? tab.state.routes.length - 1];
  if (!screen) return location.pathname + location.search;
  const params = (screen.params ?? {}) as Record<string, string>;
  const inPath = new Set([...screen.name.matchAll(/:(\w+)/g)].map(([, name]) => name));
  const query = Object.entries(params).filter(
    ([name, value]) => !inPath.has(name) && typeof value === 'string',
  );
  return fillPath(screen.name, params, Object.fromEntries(query));
}

function getSignInLink(url: string | undefined): SignInLink {
  const path = url && getLinkPath(url);
  return path ? getSignInParams(path) : undefined;
}

async function askForStartUrl(): Promise<string | undefined> {
  try {
    // Both at once: a browser's address soon shows the screen that the app has opened.
    const [message, link] = await Promise.all([getInitialMessage(), getInitialLink()]);
    return message ? getUrlFromNotification(message) : link;
  } catch (error) {
    console.warn('The link that started the app is unknown:', error);
    return undefined;
  }
}
