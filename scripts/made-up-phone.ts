import { createContext, runInContext } from 'node:vm';

import nitro from 'react-native-nitro-modules/package.json' with { type: 'json' };

export type MadeUpPhone = {
  /** Follows a link of the app. */
  open(link: string): void;
  /** Every text on the screens, in their order. */
  getTexts(): string[];
  /** The errors that would have ended the app or shown its crash page. */
  crashes: string[];
};

type Answer = { status: number; text: string };
type Values = Record<string, unknown>;
type Listener = (handle: unknown, event: string, values: Values) => void;
type View = { tag: number; handle: unknown; props: Values; children: View[] };

const screen = { x: 0, y: 0, width: 411, height: 914 };
const window = { width: 411, height: 914, scale: 1, fontScale: 1, densityDpi: 160 };
const ignore = () => undefined;

/**
 * Runs an Android bundle in plain Node, so that the files that only phones load run somewhere: an engine with
 * nothing of Node or of a browser in it and, in place of native code, what the app needs to draw its screens.
 */
export function startPhone({
  code,
  config,
  languageTag,
  isRightToLeft,
  send,
}: {
  code: string;
  /** The app's configuration, which a build carries along. */
  config: object;
  languageTag: string;
  isRightToLeft: boolean;
  send: (
    address: string,
    request: { method: string; headers: [string, string][] },
    body?: Uint8Array,
  ) => Promise<Answer>;
}): MadeUpPhone {
  const crashes: string[] = [];
  const callable: Record<string, () => Record<string, (...values: unknown[]) => void>> = {};
  const display = makeDisplay();
  const findModule = makeModules(isRightToLeft);
  const stored = new Map<string, unknown>();
  const store = {
    getString: (key: string) => stored.get(key),
    set: (key: string, value: unknown) => void stored.set(key, value),
  };

  const phone = createContext({}, { name: 'phone' });
  runInContext(withoutWhatTheEngineLacks, phone);
  const globals = runInContext('globalThis', phone) as Values;
  Object.assign(globals, {
    HermesInternal: {
      hasPromise: () => true,
      enablePromiseRejectionTracker: ignore,
      getRuntimeProperties: () => ({}),
    },
    RN$Bridgeless: true,
    RN$handleException(error: Error) {
      // Lines of the log come this way too.
      if (!String(error).startsWith('console.error')) crashes.push(error.stack ?? String(error));
      return true;
    },
    RN$registerCallableModule: (name: string, getModule: (typeof callable)[string]) =>
      (callable[name] = getModule),
    __turboModuleProxy: findModule,
    nativeModuleProxy: new Proxy({}, { get: (_, name) => findModule(String(name)) }),
    nativeLoggingHook: ignore,
    nativePerformanceNow: () => performance.now(),
    nativeFabricUIManager: display.manager,
    __workletsModuleProxy: withDefaults({}, () => ({})),
    __reanimatedModuleProxy: withDefaults({}),
    NitroModulesProxy: {
      createHybridObject: () => ({
        getBaseDirectory: () => '/',
        initializeMMKV: ignore,
        createMMKV: () => store,
      }),
      box: (value: unknown) => ({ unbox: () => value }),
      version: nitro.version,
    },
    expo: makeExpo({ config, languageTag, send }),
    atob,
    btoa,
    TextDecoder,
    TextEncoder,
    queueMicrotask,
    setTimeout,
    clearTimeout,
    setInterval,
    clearInterval,
    setImmediate,
    clearImmediate,
    requestAnimationFrame: (draw: (time: number) => void) => setTimeout(() => draw(performance.now()), 16),
    cancelAnimationFrame: clearTimeout,
  });

  runInContext(code, phone, { filename: 'bundle.js' });
  callable.AppRegistry!().runApplication!('main', { rootTag: 1, initialProps: {}, fabric: true });
  return {
    crashes,
    open: (url) => callable.RCTDeviceEventEmitter!().emit!('url', { url }),
    getTexts: display.getTexts,
  };
}

/** React Native's modules: what the app asks of them by name, and nothing from all others. */
function makeModules(isRightToLeft: boolean) {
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
    NativeMicrotasksCxx: { queueMicrotask },
    NativePerformanceCxx: { now: () => performance.now() },
    PlatformConstants: { getConstants: () => ({ Version: 36 }) },
    RNCSafeAreaContext: {
      getConstants: () => ({
        initialWindowMetrics: { frame: screen, insets: { top: 24, right: 0, bottom: 24, left: 0 } },
      }),
    },
  };
  const loaded = new Map<string, Values>();
  return (name: string) => {
    // The app is built without these; their libraries do without them.
    if (/^(Expo|EXDev|RNEdgeToEdge|NativeUnimoduleProxy)/.test(name)) return null;
    const answer = /FeatureFlags/.test(name) ? () => false : undefined;
    const module = loaded.get(name) ?? withDefaults({ getConstants: () => ({}), ...modules[name] }, answer);
    loaded.set(name, module);
    return module;
  };
}

/** The native half of the drawing: keeps the tree of views, and tells each view once that it has a size. */
function makeDisplay() {
  let views: View[] = [];
  let tell: Listener = ignore;
  const measured = new Set<number>();
  const change = (view: View, changes: Partial<View>): View => ({ ...view, ...changes });
  const withProps = (view: View, props: Values) => ({ props: { ...view.props, ...props } });
  const walk = (some: View[]): View[] => some.flatMap((view) => [view, ...walk(view.children)]);

  return {
    getTexts: () => walk(views).flatMap(({ props }) => (typeof props.text === 'string' ? [props.text] : [])),
    manager: withDefaults({
      createNode: (
        tag: number,
        _name: string,
        _root: number,
        props: Values | null,
        handle: unknown,
      ): View => ({
        tag,
        handle,
        props: props ?? {},
        children: [],
      }),
      cloneNode: (view: View) => change(view, {}),
      cloneNodeWithNewChildren: (view: View) => change(view, { children: [] }),
      cloneNodeWithNewProps: (view: View, props: Values) => change(view, withProps(view, props)),
      cloneNodeWithNewChildrenAndProps: (view: View, props: Values) =>
        change(view, { children: [], ...withProps(view, props) }),
      appendChild: (parent: View, view: View) => void (parent.children = [...parent.children, view]),
      createChildSet: () => [],
      appendChildToSet: (set: View[], view: View) => void set.push(view),
      completeRoot(_root: number, set: View[]) {
        views = set;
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

/** Expo's modules are objects in the engine, and some hand out classes. */
function makeExpo({
  config,
  languageTag,
  send,
}: Pick<Parameters<typeof startPhone>[0], 'config' | 'languageTag' | 'send'>) {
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
    async start(...request: Parameters<typeof send>) {
      this.response.answer = await send(...request);
    }
  }

  const modules: Record<string, Values> = {
    ExpoApplication: { nativeApplicationVersion: '1.0.0', nativeBuildVersion: '1' },
    ExpoFetchModule: { NativeRequest, NativeResponse },
    ExpoLocalization: {
      getLocales: () => [{ languageTag, regionCode: 'US' }],
      getCalendars: () => [{ uses24hourClock: true }],
    },
    ExpoLocation: { requestForegroundPermissionsAsync: async () => ({ granted: false }) },
    ExponentConstants: { manifest: JSON.stringify(config) },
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

/** Native code has many more functions; what they would do goes unseen here. */
function withDefaults<Known extends object>(known: Known, answer: () => unknown = ignore): Known & Values {
  const get = (_: object, name: string | symbol) => {
    if (name in known) return known[name as keyof Known];
    return typeof name === 'symbol' || /^(then|toJSON|__esModule|default)$/.test(name) ? undefined : answer;
  };
  return new Proxy(known, { get }) as Known & Values;
}

const withoutWhatTheEngineLacks = `
  for (const name of Object.getOwnPropertyNames(Intl)) {
    if (!/^(Collator|DateTimeFormat|NumberFormat|getCanonicalLocales)$/.test(name)) delete Intl[name];
  }
  for (const name of ['Atomics', 'Iterator', 'SharedArrayBuffer', 'Temporal', 'WebAssembly']) delete globalThis[name];
  for (const name of ['groupBy']) delete Object[name];
  for (const name of ['try', 'withResolvers']) delete Promise[name];
  for (const name of ['toSorted']) delete Array.prototype[name];
`;
