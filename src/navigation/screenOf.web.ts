import type { ComponentType } from 'react';

import { KEYS } from '@/constants/navigation';
import { HomeScreen } from '@/core/screens/Home/HomeScreen';
import { loadedLater } from '@/core/shared/loadedLater';

type Routes = typeof import('./routes');
type RouteName = Parameters<Routes['screenOf']>[0];

// The home screen comes with the page's script, all others in a second one, which arrives while the first content
// is awaited.
let routes: Routes | undefined;
const loadRoutes = async () => (routes ??= await import('./routes'));
loadRoutes().catch(() => undefined);

const screens: Partial<Record<RouteName, ComponentType<object>>> = { [KEYS.HOME]: HomeScreen as ComponentType<object> };

/** Always gives the same component for a route: another one would start its screen afresh. */
export function screenOf(name: RouteName): () => ComponentType<object> {
  return () =>
    (screens[name] ??= routes
      ? routes.screenOf(name)()
      : loadedLater(async () => (await loadRoutes()).screenOf(name)()));
}
