import { type ComponentType, createElement, useSyncExternalStore } from 'react';

import { KEYS } from '@/constants/navigation';
import { HomeScreen } from '@/core/screens/Home/HomeScreen';
import { loadedLater } from '@/core/shared/loadedLater';

type Routes = typeof import('./routes');
type RouteName = Parameters<Routes['screenOf']>[0];

// The home screen comes with the page's script, all others in a second one, which arrives while that one is drawn.
let routes: Routes | undefined;
const listeners = new Set<() => void>();
async function loadRoutes(): Promise<Routes> {
  if (!routes) {
    routes = await import('./routes');
    listeners.forEach((tell) => tell());
  }
  return routes;
}
loadRoutes().catch(() => undefined);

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
