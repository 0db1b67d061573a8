import { type ComponentType, createElement, useSyncExternalStore } from 'react';

import { KEYS } from '@/constants/navigation';
import { HomeScreen } from '@/core/screens/Home/HomeScreen';
import { loadedLater } from '@/core/shared/loadedLater';

type Routes = typeof import('./routes');
type RouteName = Parameters<Routes['screenOf']>[0];

// The home screen comes with the page's script, all others in a second one. It is asked for when the page first has
// nothing to do: run earlier, it would hold up the home screen.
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
// Safari doesn't tell when a page is idle.
if ('requestIdleCallback' in window) requestIdleCallback(loadAhead, { timeout: 1000 });
else setTimeout(loadAhead, 300);

function onArrival(listener: () => void) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Nothing until the second script is there. */
export function AppWindows() {
  const Windows = useSyncExternalStore(onArrival, () => routes?.AppWindows);
  return Windows ? createElement(Windows) : null;
}

const screens: Partial<Record<RouteName, ComponentType<object>>> = { [KEYS.HOME]: HomeScreen as ComponentType<object> };

/** Always gives the same component for a route: another one would start its screen afresh. */
export function screenOf(name: RouteName): () => ComponentType<object> {
  return () =>
    (screens[name] ??= routes
      ? routes.screenOf(name)()
      : loadedLater(async () => (await loadRoutes()).screenOf(name)()));
}
