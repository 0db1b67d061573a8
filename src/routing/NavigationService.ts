import { type NavigationContainerRef, type ParamListBase, type Route, StackActions } from '@react-navigation/native';

import { MODALS, STACKS } from '@/constants/navigation';

/** A pending result together with the two functions that settle it. */
type DeferredResult = {
  promise: Promise<unknown>;
  resolve: (value: unknown) => void;
  reject: (reason: unknown) => void;
};

type RouteParams = Record<string, unknown>;

type Holder<Value> = { current: Value };

const navigationRef: Holder<NavigationContainerRef<ParamListBase> | null> = { current: null };
const isReadyRef: Holder<boolean> = { current: false };
const NavigationReady: Holder<DeferredResult | null> = { current: null };

const Deferred = (): DeferredResult => {
  let resolve: DeferredResult['resolve'] = () => undefined;
  let reject: DeferredResult['reject'] = () => undefined;
  const promise = new Promise<unknown>((onResolve, onReject) => {
    resolve = onResolve;
    reject = onReject;
  });
  return { promise, resolve, reject };
};

/** Waiting on `NavigationReady.current.promise` holds code back until screens can be opened. */
const deferredNavigationReady = () => {
  NavigationReady.current = Deferred();
  return NavigationReady;
};

const readyContainer = () => (isReadyRef.current ? navigationRef.current : null);

const CLOSED_SCREENS: readonly unknown[] = [MODALS.MAINTENANCE_MODAL, MODALS.FORCE_UPDATE_MODAL];

/** The container, unless the shop is closed: no link or message leads past the screen that says so. */
function openContainer() {
  const route = navigationRef.current?.getCurrentRoute();
  // Until a stack is drawn, only its parameters know the screen.
  const screen = (route?.params as { screen?: unknown } | undefined)?.screen ?? route?.name;
  return CLOSED_SCREENS.includes(screen) ? null : navigationRef.current;
}

/**
 * Navigation for code that has no navigation object of its own: thunks, services, the link and push
 * routers. Nothing is queued: what comes before the container is there, or while the shop is closed,
 * is dropped.
 */
export const NavigationService = {
  navigationRef,
  isReadyRef,
  NavigationReady,
  Deferred,
  deferredNavigationReady,

  /** A route inside a nested navigator: its navigator's name, with `screen` and `params`. */
  navigate(name: string, params?: RouteParams): void {
    if (isReadyRef.current) openContainer()?.navigate(name, params);
  },

  goBack(): void {
    const container = readyContainer();
    if (container?.canGoBack()) {
      container.goBack();
    }
  },

  /** The innermost focused route. */
  getCurrentRoute(): Route<string, RouteParams | undefined> | undefined {
    return readyContainer()?.getCurrentRoute() as Route<string, RouteParams | undefined> | undefined;
  },

  /** Waits until the route is in front: a screen of a nested navigator comes with its next drawing. */
  whenShown(name: string): Promise<void> {
    return new Promise((resolve) => {
      const container = readyContainer();
      if (!container || container.getCurrentRoute()?.name === name) {
        resolve();
        return;
      }
      const finish = () => {
        stop();
        clearTimeout(timer);
        resolve();
      };
      const stop = container.addListener('state', () => {
        if (container.getCurrentRoute()?.name === name) finish();
      });
      const timer = setTimeout(finish, 1000);
    });
  },

  /**
   * The sign-in covers the whole app. It is closed by a step of its own: together with the opening of
   * another screen, the browser's back button would pass over the screen below it.
   */
  async leaveSignIn(): Promise<void> {
    const container = readyContainer();
    if (!container?.getRootState()?.index) return;
    await new Promise<void>((resolve) => {
      const stop = container.addListener('state', () => {
        stop();
        resolve();
      });
      container.navigate(STACKS.APP_STACK);
    });
  },

  push(name: string, params?: RouteParams): void {
    openContainer()?.dispatch(StackActions.push(name, params));
  },

  pop(count?: number): void {
    openContainer()?.dispatch(StackActions.pop(count));
  },

  replace(name: string, params?: RouteParams): void {
    openContainer()?.dispatch(StackActions.replace(name, params));
  },
};
