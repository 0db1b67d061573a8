import type { ReactNode } from 'react';

import { isFeatureActive } from '@/config/featureFlags';
import { useAppSelector } from '@/store';

interface Props {
  /** A flag name. Without one, `off` is shown. */
  flag?: string;
  on?: ReactNode;
  off?: ReactNode;
  disabled?: boolean;
}

/** One of two contents, by a feature flag. */
export function FeatureFlag({ flag, on = null, off = null, disabled = false }: Props) {
  const isActive = useAppSelector(({ featureFlags }) => !!flag && isFeatureActive(featureFlags, flag));
  if (disabled) return null;
  return <>{isActive ? on : off}</>;
}
