/*
 * Builds the global object for an app's bundle out of simulated modules, and returns it with a
 * view of the screen and a function that opens the app. The bundle must have run with these
 * globals before `openApp` is called, because only then has it registered the `AppRegistry` that
 * `openApp` looks up. Simulated modules report back through `emit`, which goes to the emitter that
 * the bundle registered in the same way. Drawing goes to the renderer, and the watcher hears of it
 * unless the splash screen covers it.
 */
import { randomFillSync, randomUUID } from 'node:crypto';

import { createFetching, createNetworking } from './network';
import { createRenderer } from './renderer';

/*
 * Simulates the native side of an Android phone for an app's JavaScript. Modules that aren't listed here exist, too,
 * but their functions do nothing. Therefore the simulation can't show that a real build lacks a module.
 */

const FRAME = { x: 0, y: 0, width: 412, height: 915 };
const INSETS = { top: 48, right: 0, bottom: 48, left: 0 };
const DISPLAY = { width: FRAME.width, height: FRAME.height, scale: 2.625, fontScale: 1 };

/**
 * Results of `getConstants` by module name. A module without an entry here returns an empty
 * object.
 */
const CONSTANTS: Record<string, object> = {
  AppState: { initialAppState: 'active' },
  DeviceInfo: { Dimensions: { window: DISPLAY, screen: DISPLAY } },
  I18nManager: { isRTL: false, localeIdentifier: 'en_CA' },
  PlatformConstants: { Version: 36, Release: '16', reactNativeVersion: { major: 0, minor: 0, patch: 0 } },
  RNCSafeAreaContext: { initialWindowMetrics: { insets: INSETS, frame: FRAME } },
  SourceCode: { scriptURL: 'assets://index.android.bundle' },
};

// Don't simulate these modules. Libraries would detect them and, for example, act as in a development build.
const ABSENT = /^(EXDevLauncher|ExpoGo|ExpoObserve|PlatformLocalStorage|RNC_AsyncSQLiteDBStorage|.*Cxx)$/;

const nothing = () => undefined;

/** Returns an object with the given members. Any other member is created with `make` at the first access. */
const openEnded = (members: Record<string, any>, make: (name: string) => unknown) =>
  new Proxy(members, {
    // A created member is stored, so later accesses return the same object and its state survives.
    // The `in` check also finds inherited members, and members that are present but undefined.
    // `then` is never made up, since `await` would take the object for a promise and wait forever
    // for a function that does nothing.
    get(known, name) {
      if (typeof name === 'string' && !(name in known) && name !== 'then') known[name] = make(name);
      return known[name as string];
    },
  });

/**
 * Accepts listeners but never calls them. The returned subscription has a `remove` function, so
 * that cleanup code can run.
 */
class EventEmitter {
  addListener() {
    return { remove: nothing };
  }
  removeListener() {}
  removeAllListeners() {}
  emit() {}
}
class SharedObject extends EventEmitter {
  release() {}
}

/**
 * Chooses by the form of the name: a capital first letter gives a class that can be constructed or
 * extended, the ending `Async` gives a function that returns a promise, and anything else gives a
 * function that returns undefined at once.
 */
function makeExpoMember(name: string) {
  if (/^[A-Z]/.test(name)) return class extends SharedObject {};
  return name.endsWith('Async') ? async () => undefined : nothing;
}

/**
 * Reads and changes take effect during the call, because the arguments of `later` are evaluated
 * first. Only the callback waits for a timer. So a `multiGet` right after a `multiSet` sees the
 * new values, even though `done` hasn't been called yet. Missing keys yield null.
 */
function createPlainStore() {
  const values = new Map<string, string>();
  type Done = (error: null, result?: unknown) => void;
  const later = (done: Done, result?: unknown) => void setTimeout(() => done(null, result));
  return {
    multiGet: (keys: string[], done: Done) =>
      later(
        done,
        keys.map((key) => [key, values.get(key) ?? null]),
      ),
    multiSet: (pairs: [string, string][], done: Done) =>
      later(
        done,
        pairs.forEach((pair) => values.set(...pair)),
      ),
    multiRemove: (keys: string[], done: Done) =>
      later(
        done,
        keys.forEach((key) => values.delete(key)),
      ),
    getAllKeys: (done: Done) => later(done, [...values.keys()]),
  };
}

/**
 * Keeps values in memory, so each device starts with an empty store. Mind the order of the
 * setters' parameters: the value comes before the key.
 */
function createSecureStore() {
  const values = new Map<string, string>();
  const store = {
    getValueWithKeySync: (key: string) => values.get(key) ?? null,
    setValueWithKeySync: (value: string, key: string) => void values.set(key, value),
    getValueWithKeyAsync: async (key: string) => store.getValueWithKeySync(key),
    setValueWithKeyAsync: async (value: string, key: string) => store.setValueWithKeySync(value, key),
    deleteValueWithKeyAsync: async (key: string) => void values.delete(key),
  };
  return store;
}

/** As on Android, the connection is unknown until the system has reported it for the first time. */
function createNetInfo(emit: (event: string, state: object) => void) {
  let state = { type: 'unknown', isConnected: false, isInternetReachable: false };
  const report = () => {
    state = { type: 'wifi', isConnected: true, isInternetReachable: true };
    emit('netInfo.networkStatusDidChange', state);
  };
  let reporting: ReturnType<typeof setTimeout> | undefined;
  return {
    // The first call starts the only report and still returns the unknown state. Calls after the
    // 100 ms return the Wi-Fi state. `reporting` is never reset, so the event is emitted once at
    // most.
    getCurrentState: async () => {
      reporting ??= setTimeout(report, 100);
      return state;
    },
  };
}

interface Crash {
  message: string;
  isFatal: boolean;
  extraData?: { rawStack?: string };
  componentStack?: string | null;
}

interface Watcher {
  /** Called when the visible content changes. Nothing is visible until the splash screen is hidden. */
  onView: () => void;
  onCrash: (crash: Crash) => void;
  onLog: (...data: unknown[]) => void;
}

export function createDevice(appConfig: object, { onView, onCrash, onLog }: Watcher) {
  const callable: Record<string, () => any> = {};
  // Looks the emitter up for each event, since the bundle registers it only while it runs. An
  // event before that would throw.
  const emit = (event: string, details: object) => callable.RCTDeviceEventEmitter!().emit(event, details);
  let isBehindSplash = false;
  const { uiManager, ...screen } = createRenderer({ frame: FRAME, insets: INSETS }, () => isBehindSplash || onView());

  const nativeModules: Record<string, object> = {
    ExceptionsManager: { reportException: (crash: Crash) => (crash.isFatal ? onCrash(crash) : onLog(crash.message)) },
    IntentAndroid: { getInitialURL: async () => null },
    NativeAnimatedModule: {
      // An endless animation (-1 iterations) never reports an end. Any other one ends after 250 ms
      // at its target value, whatever its configured duration, so that code waiting for it
      // continues.
      startAnimatingNode: (_id: number, _node: number, config: Record<string, any>, onEnd: (end: object) => void) =>
        config.iterations === -1 || setTimeout(onEnd, 250, { finished: true, value: config.toValue }),
    },
    NativeDOMCxx: { linkRootNode: () => ({}) },
    // Without this module, React Native logs an error for each feature flag. All flags keep their defaults.
    NativeReactNativeFeatureFlagsCxx: {},
    NativeMicrotasksCxx: { queueMicrotask: (work: () => void) => queueMicrotask(work) },
    Networking: createNetworking(emit),
    RNCAsyncStorage: createPlainStore(),
    RNCNetInfo: createNetInfo(emit),
  };
  const expoModules: Record<string, object> = {
    ExpoCrypto: { randomUUID, getRandomValues: (array: Uint8Array) => void randomFillSync(array) },
    ExpoFetchModule: createFetching(SharedObject),
    ExpoFontLoader: { getLoadedFonts: () => [] },
    ExpoLocalization: { getLocales: () => [{ languageTag: 'en-CA', languageCode: 'en', regionCode: 'CA' }] },
    ExpoSecureStore: createSecureStore(),
    ExpoSplashScreen: {
      preventAutoHideAsync: async () => void (isBehindSplash = true),
      // Reports the view itself, because draws behind the splash screen were not reported and
      // another one may never follow.
      hide() {
        isBehindSplash = false;
        onView();
      },
    },
    ExpoUpdates: { manifest: undefined, manifestString: undefined },
    ExponentConstants: { manifest: JSON.stringify(appConfig), getWebViewUserAgentAsync: async () => 'Phone' },
  };
  // A simulated module wins over the pattern: `NativeMicrotasksCxx` matches `.*Cxx` but is
  // present, while an unlisted name with that ending is absent.
  const isAbsent = (name: string) => ABSENT.test(name) && !(name in nativeModules);
  const nativeModuleProxy = openEnded({}, (name) => {
    if (isAbsent(name)) return null;
    return openEnded({ getConstants: () => CONSTANTS[name] ?? {}, ...nativeModules[name] }, () => nothing);
  });
  // The members are copied onto an emitter, so that each module also has `addListener` and the
  // like. `ExpoUpdates.manifest` stays undefined because its key exists; without the key, it would
  // become a function.
  const expoModuleProxy = openEnded({}, (name) => {
    if (isAbsent(name)) return undefined;
    return openEnded(Object.assign(new EventEmitter(), expoModules[name]), makeExpoMember);
  });

  const globals: Record<string, unknown> = {
    ...{ performance, setTimeout, clearTimeout, setInterval, clearInterval, TextEncoder, TextDecoder, atob, btoa },
    // Draws about 60 times per second. The result is a timer, which is why `clearTimeout` can
    // cancel it.
    requestAnimationFrame: (draw: (time: number) => void) => setTimeout(() => draw(performance.now()), 16),
    cancelAnimationFrame: clearTimeout,
    // Ignore warnings. The frameworks log many, since the simulated modules are incomplete.
    console: openEnded({ warn: nothing }, () => onLog),
    HermesInternal: { hasPromise: () => true },
    RN$Bridgeless: true,
    // Stores the loader, not the module. The module is requested each time it is needed.
    RN$registerCallableModule: (name: string, load: () => unknown) => (callable[name] = load),
    RN$LegacyInterop_UIManager_getConstants: () => ({}),
    // Both ways of looking up a module lead to the same objects, and so to the same stored data.
    __turboModuleProxy: (name: string) => nativeModuleProxy[name],
    nativeModuleProxy,
    nativeFabricUIManager: uiManager,
    __workletsModuleProxy: openEnded({ synchronizableGetBlocking: () => false }, () => () => ({})),
    __reanimatedModuleProxy: openEnded({}, () => () => ({})),
    expo: {
      ...{ EventEmitter, SharedObject, NativeModule: EventEmitter, SharedRef: SharedObject },
      modules: expoModuleProxy,
      getViewConfig: () => ({ validAttributes: {}, directEventTypes: {} }),
    },
  };
  globals.global = globals;

  return {
    globals,
    screen,
    openApp: () => callable.AppRegistry!().runApplication('main', { rootTag: 1, initialProps: {}, fabric: true }, 1),
  };
}
