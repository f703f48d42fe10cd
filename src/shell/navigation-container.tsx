import {
  createNavigationContainerRef,
  DarkTheme,
  DefaultTheme,
  getActionFromState,
  NavigationContainer,
  StackActions,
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

import { RebuiltContext } from './crash-boundary';
import { useRefetchMoved } from './families';
import { getLinkPath, getSignInParams, linkPrefixes, resolvePath } from './links';
import { rememberOrigin } from './origins';
import { getMoves, getPayloadAction, getPushNotificationUrl } from './push-actions';
import { stacks, type StackRoute, type TabName } from './routes';

const tabs = Object.entries(stacks);
const linkRoutes = tabs.flatMap(([tab, routes]) => routes.map(({ name }) => ({ tab, name })));
// A page that opens a tab which has shown nothing yet gets the tab's first screen beneath it.
const tabConfigs = tabs.map(([tab, routes]) => [
  tab,
  { initialRouteName: routes[0]!.name, screens: getScreens(routes) },
]);

const container = createNavigationContainerRef<ParamListBase>();

/** What started the app. The phone may never tell: the app starts without a link rather than not at all. */
const startUrl = Promise.race([
  askForStartUrl(),
  new Promise<undefined>((resolve) => setTimeout(resolve, 1500)),
]);

type LinkingConfig = LinkingOptions<ParamListBase>['config'];

// Never another one: with it, everything that can be pressed would be drawn again.
const linking: LinkingOptions<ParamListBase> = {
  prefixes: linkPrefixes,
  config: { screens: { TabsHome: { screens: Object.fromEntries(tabConfigs) } } } as LinkingConfig,
  getInitialURL: async () => (await startUrl) ?? null,
  // The container's own way would leave out the browser; `openUrl` follows links and taps on both.
  subscribe: () => () => {},
  getStateFromPath: getStateForPath,
  getPathFromState: getPathOfScreen,
  // Asked for presses alone.
  getActionFromState(state, config) {
    rememberTab(state);
    return getActionFromState(state, config);
  },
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
  const refetchMoved = useRefetchMoved();

  const follow = useEffectEvent((url: string | undefined) => {
    const params = getSignInLink(url);
    if (params) setSignInLink(params);
    else if (container.isReady()) openUrl(url);
    // The app is still loading, or waits for a connection.
    else earlyUrl.current = url;
  });
  const followTap = useEffectEvent((message: PushMessage) => {
    // The screen that it opens may have been open already.
    refetchMoved(getMoves(getPayloadAction(message.data)));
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
        openUrl(earlyUrl.current, { isStart: true });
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

/** Leads the chats, in view or not, back to their list. */
export function closeConversation() {
  const tabs = container.getRootState()?.routes[0]?.state;
  const chats = tabs?.routes.find(({ name }) => name === 'TabChats')?.state;
  if (chats?.index) container.dispatch({ ...StackActions.popToTop(), target: chats.key });
}

function openUrl(url: string | undefined, { isStart = false } = {}) {
  const path = url && getLinkPath(url);
  const state = path && getStateForPath(path);
  if (!state) return;
  // Nobody has seen the tab that the app starts with.
  if (!isStart) rememberTab(state);
  const action = getActionFromState(state, linking.config);
  if (action) container.dispatch(action);
}

function getScreens(routes: StackRoute[]): Record<string, string> {
  return Object.fromEntries(routes.map(({ name }) => [name, name]));
}

/** A page that opens in another tab leads back to the one in view. */
function rememberTab(opened: SomeState) {
  const inView = container.getRootState();
  const from = inView && findPage(inView).tab;
  const { page, tab } = findPage(opened);
  if (page && from && tab && from !== tab) rememberOrigin(page, from);
}

function getStateForPath(path: string): PartialState<NavigationState> | undefined {
  const target = resolvePath(path, linkRoutes);
  if (!target) return undefined;
  const { tab, name, params } = target;
  // What is being typed in a modal stays below the page.
  if (container.isReady() && container.getRootState()?.index) return { routes: [{ name, params }] };
  const first = stacks[tab as TabName][0]!;
  const beneath = name === first.name ? [] : [{ name: first.name }];
  const screens = [...beneath, { name, params }];
  return {
    routes: [{ name: 'TabsHome', state: { routes: [{ name: tab, state: { routes: screens } }] } }],
  };
}

type SomeState = NavigationState | PartialState<NavigationState>;

/** The page in view, or below the modals in view, and the tab that it stands in. */
function findPage({ routes }: SomeState) {
  const above = routes.findLast(({ name }) => name.startsWith('/'));
  if (above) return { page: above };
  const home = routes[0]?.state;
  const tab = home?.routes[home.index ?? 0];
  return { tab: tab?.name, page: tab?.state?.routes[tab.state.index ?? tab.state.routes.length - 1] };
}

// For the browser's address line: modals have no path of their own and show that of the screen below.
function getPathOfScreen(state: SomeState): string {
  const { page } = findPage(state);
  if (!page) return location.pathname + location.search;
  const params = (page.params ?? {}) as Record<string, string>;
  const inPath = new Set([...page.name.matchAll(/:(\w+)/g)].map(([, name]) => name));
  const query = Object.entries(params).filter(
    ([name, value]) => !inPath.has(name) && typeof value === 'string',
  );
  return fillPath(page.name, params, Object.fromEntries(query));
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
