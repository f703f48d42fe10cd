import {
  createNavigationContainerRef,
  DarkTheme,
  DefaultTheme,
  getActionFromState,
  getStateFromPath,
  NavigationContainer,
  type LinkingOptions,
  type NavigationState,
  type ParamListBase,
  type PartialState,
} from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, type ReactNode } from 'react';
import { useColorScheme } from 'react-native';

import { useThemeNative } from '#/components/theme';
import { logScreenView } from '#/device/analytics';
import { build } from '#/device/build';
import { isRightToLeft } from '#/device/direction';
import { followLinks, getInitialLink } from '#/device/links';
import { getInitialMessage, onNotificationTap, type PushMessage } from '#/device/push';
import { fillPath } from '#/rules/paths';

import { useRefetchMoved } from './families';
import { getLinkPath, linkPrefixes } from './links';
import { rememberOrigin } from './origins';
import { getMoves, getPayloadAction, getPushNotificationUrl } from './push-actions';
import { stacks, type StackRoute } from './routes';

const tabs = Object.entries(stacks);
const tabConfigs = tabs.map(([tab, routes]) => [
  tab,
  { initialRouteName: routes[0]!.name, screens: getScreens(routes) },
]);

const container = createNavigationContainerRef<ParamListBase>();

let startUrl: Promise<string | undefined> | undefined;
let earlyUrl: string | undefined;

/** The link that started the app. Has a timeout, since some phones never respond. */
const getStartUrl = () =>
  (startUrl ??= Promise.race([
    askForStartUrl(),
    new Promise<undefined>((resolve) => setTimeout(resolve, 1500)),
  ]));

export const getFirstUrl = async () => earlyUrl ?? getStartUrl();

type LinkingConfig = LinkingOptions<ParamListBase>['config'];

// Must stay one object: a new one re-renders everything pressable.
const linking: LinkingOptions<ParamListBase> = {
  prefixes: linkPrefixes,
  config: { screens: { TabsHome: { screens: Object.fromEntries(tabConfigs) } } } as LinkingConfig,
  getInitialURL: async () => (await getStartUrl()) ?? null,
  // Links are followed in `NavigationContainerNative`, which also works in the browser.
  subscribe: () => () => {},
  getStateFromPath: getStateForPath,
  getPathFromState: getPathOfScreen,
  // Only called for links pressed in the app.
  getActionFromState(state, config) {
    rememberTab(state);
    return getActionFromState(state, config);
  },
};

export function NavigationContainerNative({ children }: { children: ReactNode }) {
  const theme = useThemeNative();
  const isDark = useColorScheme() === 'dark';
  const lastRouteName = useRef<string>(undefined);
  const refetchMoved = useRefetchMoved();

  const followTap = useEffectEvent((message: PushMessage) => {
    const action = getPayloadAction(message.data);
    refetchMoved(getMoves(action));
    // The chats' socket may have died in the background.
    if (action?.type === 'CHAT_MESSAGE_PUSH') refetchMoved(['chats']);
    follow(getUrlFromNotification(message));
  });

  useEffect(() => {
    const stopTaps = onNotificationTap((message) => followTap(message));
    const stopLinks = followLinks(follow);
    return () => {
      stopTaps();
      stopLinks();
    };
  }, []);
  const base = isDark ? DarkTheme : DefaultTheme;

  return (
    <NavigationContainer
      // Not emptied on unmount: phones may remove a closed app's screens only after the next start.
      ref={(opened) => {
        if (opened) container.current = opened;
      }}
      linking={linking}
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
        openUrl(earlyUrl, { isStart: true });
        // "Back" can close the app while this code stays loaded: the next start has its own link.
        startUrl = undefined;
        earlyUrl = undefined;
      }}
      onStateChange={() => {
        const name = container.getCurrentRoute()?.name;
        const isMoved = lastRouteName.current !== undefined && name !== lastRouteName.current;
        if (container.isReady()) lastRouteName.current = name;
        if (isMoved && name) logScreenView(name);
      }}
    >
      {children}
    </NavigationContainer>
  );
}

/**
 * Whether a modal, or a page above one, is out of view. Such a screen must have no id: opened again, it would
 * move to the top, and phones lose the header of a screen that changes places.
 */
export function isBelowAnother(params: object | undefined): boolean {
  const routes = container.getRootState()?.routes ?? [];
  return routes.slice(0, -1).some((route) => route.params === params);
}

export function getUrlFromNotification(notification: PushMessage | null | undefined): string | undefined {
  const action = getPayloadAction(notification?.data);
  return action && `${build.linkScheme}://${getPushNotificationUrl(action).slice(1)}`;
}

function follow(url: string | undefined) {
  if (container.isReady()) openUrl(url);
  // Opened in `onReady`.
  else earlyUrl = url;
}

function openUrl(url: string | undefined, { isStart = false } = {}) {
  const path = url && getLinkPath(url);
  const state = path && getStateForPath(path);
  if (!state) return;
  // At the start the current tab was never in view.
  if (!isStart) rememberTab(state);
  const action = getActionFromState(state, linking.config);
  if (action) container.dispatch(action);
}

function getScreens(routes: StackRoute[]): Record<string, string> {
  return Object.fromEntries(routes.map(({ name }) => [name, name]));
}

function rememberTab(opened: SomeState) {
  const inView = container.getRootState();
  const from = inView && findPage(inView).tab;
  const { page, tab } = findPage(opened);
  if (page && from && tab && from !== tab) rememberOrigin(page, from);
}

function getStateForPath(path: string): PartialState<NavigationState> | undefined {
  const state = getStateFromPath(path.replace(/#.*/, ''), linking.config);
  const page = state && findPage(state).page;
  if (!page) return undefined;
  // A repeated key of the query gives a list.
  const isText = ([, value]: [string, unknown]) => typeof value === 'string';
  const params = Object.fromEntries(Object.entries(page.params ?? {}).filter(isText));
  // Opens above a modal, to keep its draft.
  if (container.isReady() && container.getRootState()?.index)
    return { routes: [{ name: page.name, params }] };
  Object.assign(page, { params });
  return state;
}

type SomeState = NavigationState | PartialState<NavigationState>;

/** The topmost page, modals aside, and its tab. */
function findPage({ routes }: SomeState) {
  const above = routes.findLast(({ name }) => name.startsWith('/'));
  if (above) return { page: above };
  const home = routes[0]?.state;
  const tab = home?.routes[home.index ?? 0];
  return { tab: tab?.name, page: tab?.state?.routes[tab.state.index ?? tab.state.routes.length - 1] };
}

// For the browser's address bar. Modals have no path and show that of the page below.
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

async function askForStartUrl(): Promise<string | undefined> {
  try {
    // Asked together: a screen that opens meanwhile changes the browser's address.
    const [message, link] = await Promise.all([getInitialMessage(), getInitialLink()]);
    return message ? getUrlFromNotification(message) : link;
  } catch (error) {
    console.warn('The link that started the app is unknown:', error);
    return undefined;
  }
}
