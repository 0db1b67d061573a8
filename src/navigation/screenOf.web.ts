import type { ComponentType } from 'react';

import { KEYS } from '@/constants/navigation';
import { HomeScreen } from '@/core/screens/Home/HomeScreen';
import { loadedLater } from '@/core/shared/loadedLater';

type Routes = typeof import('./routes');
type RouteName = Parameters<Routes['screenOf']>[0];

// The home screen comes with the page's script, all others in a second one: soon after the start, so that the
// first content has the network for itself, or as soon as one of them is opened.
let routes: Routes | undefined;
const loadRoutes = async () => (routes ??= await import('./routes'));
setTimeout(() => void loadRoutes().catch(() => undefined), 1000);

const screens: Partial<Record<RouteName, ComponentType<object>>> = { [KEYS.HOME]: HomeScreen as ComponentType<object> };

/** Always gives the same component for a route: another one would start its screen afresh. */
export function screenOf(name: RouteName): () => ComponentType<object> {
  return () =>
    (screens[name] ??= routes
      ? routes.screenOf(name)()
      : loadedLater(async () => (await loadRoutes()).screenOf(name)()));
}
