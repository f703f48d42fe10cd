import type { MeasuredScreen } from './screens.ts';

// Simulates the native code that the app needs to render its screens. Nothing here may use Node: it also runs
// in the phone's own engine, see `engine.ts`.

export type Build = { config: { extra?: Record<string, unknown> }; nitroVersion: string };

export type Language = { languageTag: string; isRightToLeft: boolean };

export type SimulatedPhone = {
  waitForText(text: string): Promise<void>;
  /** Returns the milliseconds from the tap to the screen's text. */
  visit(screen: MeasuredScreen): Promise<number>;
  goBack(): Promise<void>;
  /**
   * Closes the app, as "Back" can, and starts it by a link. Its code stays loaded, and phones may remove the
   * closed app's screens only after the next start.
   */
  restart(screen: MeasuredScreen): Promise<void>;
  /** False once the app has deleted its token. */
  receivesPushes(): boolean;
  /** Touches a control where it has this text or name, for so many milliseconds. */
  touch(name: string, ms?: number): Promise<void>;
  /** Types into the field that has the focus. */
  type(text: string): Promise<void>;
  /** With "Back", which leaves the focus in its field. */
  closeKeyboard(): void;
  /** Pressable views without a name or role for screen readers. */
  getNamelessControls(): string[];
};

export type Answer = { status: number; text: string };

export type Send = (
  address: string,
  request: { method: string; headers: [string, string][] },
  body?: Uint8Array,
) => Promise<Answer>;

type Values = Record<string, unknown>;
type Listener = (handle: unknown, event: string, values: Values) => void;
type View = { tag: number; type: string; handle: unknown; props: Values; children: View[] };

const screen = { x: 0, y: 0, width: 411, height: 914 };
const window = { width: 411, height: 914, scale: 1, fontScale: 1, densityDpi: 160 };
const ignore = () => undefined;
// Not `performance`, which the bundle replaces by one that calls this.
const now = Date.now;

export function startPhone({
  globals,
  runBundle,
  build: { config, nitroVersion },
  language: { languageTag, isRightToLeft },
  send,
}: {
  globals: object;
  runBundle: () => void;
  build: Build;
  language: Language;
  send: Send;
}): SimulatedPhone {
  const crashes: string[] = [];
  const callable: Record<string, () => Record<string, (...values: unknown[]) => void>> = {};
  const display = makeDisplay();
  let hasToken = true;
  const findModule = makeModules(isRightToLeft, display);
  const stored = new Map<string, unknown>();
  const store = {
    getString: (key: string) => stored.get(key),
    set: (key: string, value: unknown) => void stored.set(key, value),
  };

  Object.assign(globals, {
    RN$Bridgeless: true,
    RN$handleException(error: Error) {
      // Logged errors arrive here, too.
      if (!String(error).startsWith('console.error')) crashes.push(error.stack ?? String(error));
      return true;
    },
    RN$registerCallableModule: (name: string, getModule: (typeof callable)[string]) =>
      (callable[name] = getModule),
    __turboModuleProxy: findModule,
    nativeModuleProxy: new Proxy({}, { get: (_, name) => findModule(String(name)) }),
    nativeLoggingHook: ignore,
    nativePerformanceNow: now,
    nativeFabricUIManager: display.manager,
    // No animations: animated values keep their initial value.
    __workletsModuleProxy: withDefaults({ synchronizableGetDirty: () => false }, () => ({})),
    __reanimatedModuleProxy: withDefaults({}),
    NitroModulesProxy: withDefaults({
      createHybridObject: () => ({
        getBaseDirectory: () => '/',
        initializeMMKV: ignore,
        createMMKV: () => store,
      }),
      box: (value: unknown) => ({ unbox: () => value }),
      version: nitroVersion,
    }),
    expo: makeExpo({ config, languageTag, send, deleteToken: () => void (hasToken = false) }),
    requestAnimationFrame: (draw: (time: number) => void) => setTimeout(() => draw(now()), 16),
    cancelAnimationFrame: clearTimeout,
  });

  runBundle();
  let rootTag = 1;
  const run = () =>
    callable.AppRegistry!().runApplication!('main', { rootTag, initialProps: {}, fabric: true });
  run();

  const tell = (event: string, values?: object) => callable.RCTDeviceEventEmitter!().emit!(event, values);
  let place = 'the start';
  const waitFor = async (what: string, isThere: () => boolean) => {
    for (const start = now(); !isThere(); await display.waitForDrawing()) {
      if (crashes.length > 0) throw new Error(crashes.join('\n'));
      if (now() - start > 10_000)
        throw new Error(`No ${what} at ${place}: ${display.getTexts().join(' | ')}`);
    }
  };
  const isText = (text: string) => () => display.getTexts().includes(text);
  const getUrl = (path: string) => `${config.extra?.linkScheme}:/${path}`;
  const open = (path: string) => tell('url', { url: getUrl(path) });

  let opened = 0;

  return {
    waitForText: (text) => waitFor(`"${text}"`, isText(text)),
    async visit({ path, press, text }) {
      place = path;
      if (press) {
        open(path);
        await waitFor(`"${press}" to press`, () => display.findControl(press) !== undefined);
      }
      await waitFor(`screen without "${text}"`, () => !isText(text)());
      opened = press ? 2 : 1;
      const start = now();
      if (press) await display.touch(press);
      else open(path);
      await waitFor(`"${text}"`, isText(text));
      return now() - start;
    },
    async goBack() {
      for (; opened > 0; opened -= 1) {
        tell('hardwareBackPress');
        await display.waitForDrawing();
      }
    },
    async restart({ path, text }) {
      Object.assign(findModule('IntentAndroid')!, { getInitialURL: async () => getUrl(path) });
      rootTag += 1;
      run();
      await waitFor(`"${text}"`, isText(text));
      (globals as { RN$stopSurface?: (tag: number) => void }).RN$stopSurface!(rootTag - 1);
      await display.waitForDrawing();
    },
    receivesPushes: () => hasToken,
    async touch(name, ms) {
      await waitFor(`"${name}" to touch`, () => display.findControl(name) !== undefined);
      await display.touch(name, ms);
    },
    async type(text) {
      await waitFor('field with the focus', () => display.findFocused() !== undefined);
      display.type(text);
      await display.waitForDrawing();
    },
    closeKeyboard: display.closeKeyboard,
    getNamelessControls: display.getNamelessControls,
  };
}

function makeModules(
  isRightToLeft: boolean,
  { places, reopenKeyboard }: Pick<ReturnType<typeof makeDisplay>, 'places' | 'reopenKeyboard'>,
) {
  const modules: Record<string, Values> = {
    AppState: { getConstants: () => ({ initialAppState: 'active' }) },
    Appearance: { getColorScheme: () => 'light' },
    DeviceInfo: {
      getConstants: () => ({
        isEdgeToEdge: true,
        Dimensions: { windowPhysicalPixels: window, screenPhysicalPixels: window },
      }),
    },
    I18nManager: { getConstants: () => ({ isRTL: isRightToLeft, doLeftAndRightSwapInRTL: true }) },
    IntentAndroid: { getInitialURL: async () => null },
    KeyboardController: { setFocusTo: reopenKeyboard },
    NativeDOMCxx: places,
    NativeMicrotasksCxx: { queueMicrotask },
    NativePerformanceCxx: { now },
    PlatformConstants: { getConstants: () => ({ Version: 36 }) },
    RNCSafeAreaContext: {
      getConstants: () => ({
        initialWindowMetrics: { frame: screen, insets: { top: 24, right: 0, bottom: 24, left: 0 } },
      }),
    },
  };
  const loaded = new Map<string, Values>();
  return (name: string) => {
    // The app is built without these modules, too: their libraries handle null.
    if (/^(Expo|EXDev|RNEdgeToEdge|NativeUnimoduleProxy)/.test(name)) return null;
    const answer = /FeatureFlags/.test(name) ? () => false : undefined;
    const module = loaded.get(name) ?? withDefaults({ getConstants: () => ({}), ...modules[name] }, answer);
    loaded.set(name, module);
    return module;
  };
}

/** The native half of rendering: keeps the view tree, and sends each view its layout once. */
function makeDisplay() {
  let views: View[] = [];
  let shownRoot = 0;
  let tell: Listener = ignore;
  let drawn = ignore as () => void;
  const measured = new Set<number>();
  const parentHandles = new Map<number, unknown>();
  let focusedTag: number | undefined;
  let isKeyboardOpen = false;
  const change = (view: View, changes: Partial<View>): View => ({ ...view, ...changes });
  // The last one is on top.
  const findControl = (name: string) =>
    findControls(views).findLast((view) => getName(view).includes(name) && !isDisabled(view));
  const withProps = (view: View, props: Values) => {
    // Locking a field closes the keyboard, but leaves the focus there.
    if (view.tag === focusedTag && props.editable === false) isKeyboardOpen = false;
    return { props: { ...view.props, ...props } };
  };
  const findFocused = () =>
    isKeyboardOpen ? walk(views, isBehind).find(({ tag }) => tag === focusedTag) : undefined;
  const focus = (view: View) => {
    focusedTag = view.tag;
    isKeyboardOpen = true;
    tell(view.handle, 'topFocus', {});
  };

  return {
    getTexts: () => getTexts(views),
    places: {
      getParentNode: ({ tag }: View) => parentHandles.get(tag),
      measureInWindow: (_: View, give: (...box: number[]) => void) => give(0, 0, 100, 48),
    },
    getNamelessControls: () =>
      findControls(views)
        .filter((view) => !getName(view) || !hasRole(view))
        .map(({ type, props }) => `${type} ${JSON.stringify(props).slice(0, 200)}`),
    findControl,
    async touch(name: string, ms = 0) {
      // The innermost view gets the touch, such as a link within a text.
      const touched = walk([findControl(name)!]).findLast((view) => getName(view).includes(name))!;
      // Each control has a place of its own.
      const finger = { identifier: 0, pageX: 100 * touched.tag, pageY: 0, locationX: 0, locationY: 0 };
      const send = (event: string, touches: object[]) =>
        tell(touched.handle, event, { ...finger, touches, changedTouches: [finger] });
      send('topTouchStart', [finger]);
      if (ms > 0) await new Promise((resolve) => setTimeout(resolve, ms));
      send('topTouchEnd', []);
    },
    findFocused,
    closeKeyboard: () => void (isKeyboardOpen = false),
    reopenKeyboard: () => void (isKeyboardOpen = true),
    type: (text: string) => tell(findFocused()?.handle, 'topChange', { text, eventCount: 1 }),
    waitForDrawing: () =>
      new Promise<void>((resolve) => {
        drawn = resolve;
        setTimeout(resolve, 500);
      }),
    manager: withDefaults({
      createNode: (tag: number, type: string, _root: number, props: Values | null, handle: unknown): View => {
        const view = { tag, type, handle, props: props ?? {}, children: [] };
        // Not later, if the field is locked at first.
        if (view.props.autoFocus && view.props.editable !== false) setTimeout(() => focus(view));
        return view;
      },
      dispatchCommand: (view: View, command: string) => command === 'focus' && focus(view),
      cloneNode: (view: View) => change(view, {}),
      cloneNodeWithNewChildren: (view: View) => change(view, { children: [] }),
      cloneNodeWithNewProps: (view: View, props: Values) => change(view, withProps(view, props)),
      cloneNodeWithNewChildrenAndProps: (view: View, props: Values) =>
        change(view, { children: [], ...withProps(view, props) }),
      appendChild(parent: View, view: View) {
        parent.children = [...parent.children, view];
        parentHandles.set(view.tag, parent.handle);
      },
      createChildSet: () => [],
      appendChildToSet: (set: View[], view: View) => void set.push(view),
      completeRoot(root: number, set: View[]) {
        if (root < shownRoot) return;
        shownRoot = root;
        views = set;
        drawn();
        setTimeout(() => {
          for (const { tag, props, handle } of walk(views)) {
            if (!props.onLayout || measured.has(tag)) continue;
            measured.add(tag);
            tell(handle, 'topLayout', { layout: screen, target: tag });
          }
        });
      },
      registerEventHandler: (listener: Listener) => void (tell = listener),
      unstable_getCurrentEventPriority: () => 32,
    }),
  };
}

function walk(views: View[], isLeftOut: (view: View) => boolean = () => false): View[] {
  return views
    .filter((view) => !isLeftOut(view))
    .flatMap((view) => [view, ...walk(view.children, isLeftOut)]);
}

/** In another tab, or below the current screen. */
const isBehind = ({ props }: View) => props.activityState === 0 || props['aria-hidden'] === true;

/** From screen readers. */
const isHidden = (view: View) =>
  isBehind(view) || view.props.importantForAccessibility === 'no-hide-descendants';

const getTexts = (views: View[], isLeftOut = isBehind) =>
  walk(views, isLeftOut).flatMap(({ props }) => (typeof props.text === 'string' ? [props.text] : []));

const findControls = (views: View[]) =>
  walk(views, isHidden).filter((view) => Boolean(view.props.onClick) || hasOwnRole(view));

const isDisabled = ({ props }: View) =>
  (props.accessibilityState as { disabled?: boolean } | undefined)?.disabled === true;
const hasOwnRole = ({ type }: View) => /Switch|TextInput/.test(type);
const hasRole = (view: View) => hasOwnRole(view) || Boolean(view.props.role ?? view.props.accessibilityRole);

/**
 * Icons are private-use characters (`\p{Co}`) of a font, not part of the name. Nor is a transparent text, which
 * screen readers leave out.
 */
const getName = ({ props, children }: View) =>
  String(
    props.accessibilityLabel ??
      getTexts(children, (view) => isHidden(view) || view.props.opacity === 0)
        .join(' ')
        .replace(/\p{Co}/gu, ''),
  ).trim();

function makeExpo({
  config,
  languageTag,
  send,
  deleteToken,
}: {
  config: object;
  languageTag: string;
  send: Send;
  deleteToken: () => void;
}) {
  class EventEmitter {
    addListener() {
      return { remove: ignore };
    }
    emit() {}
  }
  class SharedObject extends EventEmitter {}
  class NativeResponse extends SharedObject {
    answer: Answer = { status: 0, text: '' };
    _rawHeaders = [];
    get status() {
      return this.answer.status;
    }
    async text() {
      return this.answer.text;
    }
  }
  class NativeRequest extends SharedObject {
    response: NativeResponse;
    constructor(response: NativeResponse) {
      super();
      this.response = response;
    }
    async start(...request: Parameters<Send>) {
      this.response.answer = await send(...request);
    }
    cancel() {}
  }

  class VideoPlayer extends SharedObject {
    play() {}
    pause() {}
    release() {}
    replace() {}
    replaceAsync() {}
  }

  const modules: Record<string, Values> = {
    ExpoApplication: { nativeApplicationVersion: '1.0.0', nativeBuildVersion: '1' },
    ExpoCrypto: { randomUUID: () => String(Math.random()) },
    ExpoCryptoAES: { EncryptionKey: SharedObject, SealedData: SharedObject },
    ExpoFetchModule: { NativeRequest, NativeResponse },
    ExpoLocalization: {
      getLocales: () => [{ languageTag, regionCode: 'US' }],
      getCalendars: () => [{ uses24hourClock: true }],
    },
    ExpoLocation: { requestForegroundPermissionsAsync: async () => ({ granted: false }) },
    ExponentConstants: { manifest: JSON.stringify(config) },
    ExpoPushTokenManager: { unregisterForNotificationsAsync: async () => deleteToken() },
    ExpoVideo: { VideoPlayer },
    FileSystem: { FileSystemDirectory: SharedObject, FileSystemFile: SharedObject },
  };
  const findModule = (name: string) => {
    if (/^(ExpoGo|ExpoObserve|ExpoUpdates|NativeModulesProxy)$/.test(name)) return undefined;
    return (modules[name] = withDefaults(Object.assign(new EventEmitter(), modules[name])));
  };
  return {
    EventEmitter,
    NativeModule: EventEmitter,
    SharedObject,
    SharedRef: SharedObject,
    modules: new Proxy({}, { get: (_, name) => findModule(String(name)) }),
    getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
  };
}

/** Native code has many more functions; here they do nothing. */
function withDefaults<Known extends object>(known: Known, answer: () => unknown = ignore): Known & Values {
  const get = (_: object, name: string | symbol) => {
    if (name in known) return known[name as keyof Known];
    return typeof name === 'symbol' || /^(then|toJSON|__esModule|default)$/.test(name) ? undefined : answer;
  };
  return new Proxy(known, { get }) as Known & Values;
}
