import type { ReactNode } from 'react';

import { isFeatureActive } from '@/config/featureFlags';
import { useAppSelector } from '@/store';

interface Props {
  /** Name of the feature flag. If undefined, `off` is rendered. */
  flag?: string;
  on?: ReactNode;
  off?: ReactNode;
  disabled?: boolean;
}

/** Renders `on` or `off`, depending on a feature flag. */
export function FeatureFlag({ flag, on = null, off = null, disabled = false }: Props) {
  const isActive = useAppSelector(({ featureFlags }) => !!flag && isFeatureActive(featureFlags, flag));
  if (disabled) return null;
  return <>{isActive ? on : off}</>;
}
