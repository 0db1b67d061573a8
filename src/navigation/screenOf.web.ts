import { type ComponentType, createElement, useSyncExternalStore } from 'react';

import { KEYS } from '@/constants/navigation';
import { HomeScreen } from '@/core/screens/Home/HomeScreen';
import { loadedLater } from '@/core/shared/loadedLater';

type Routes = typeof import('./routes');
type RouteName = Parameters<Routes['screenOf']>[0];

// Of all screens, the page's script contains only the home screen. The others are in a second script, which is loaded
// when the page is idle, so that it doesn't delay the home screen.
let routes: Routes | undefined;
const listeners = new Set<() => void>();
async function loadRoutes(): Promise<Routes> {
  if (!routes) {
    routes = await import('./routes');
    listeners.forEach((tell) => tell());
  }
  return routes;
}
const loadAhead = () => void loadRoutes().catch(() => undefined);
// Safari doesn't support `requestIdleCallback`.
if ('requestIdleCallback' in window) requestIdleCallback(loadAhead, { timeout: 1000 });
else setTimeout(loadAhead, 300);

function onArrival(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Renders nothing until the second script has loaded. */
export function AppWindows() {
  const Windows = useSyncExternalStore(onArrival, () => routes?.AppWindows);
  return Windows ? createElement(Windows) : null;
}

const screens: Partial<Record<RouteName, ComponentType<object>>> = { [KEYS.HOME]: HomeScreen as ComponentType<object> };

/** Always returns the same component for a route. A different component would reset the screen. */
export function screenOf(name: RouteName): () => ComponentType<object> {
  return () =>
    (screens[name] ??= routes
      ? routes.screenOf(name)()
      : loadedLater(async () => (await loadRoutes()).screenOf(name)()));
}
