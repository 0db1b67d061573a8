import { startTransition, useEffect, useState } from 'react';

import { LogService } from '@/runtime/LogService';

import { loadFonts } from './fonts';

/** False while the fonts are loading. Also becomes true if loading fails: the app then uses the system font. */
export function useFontsReady(): boolean {
  const [isReady, setIsReady] = useState(false);
  useEffect(() => {
    loadFonts()
      .catch((error: unknown) => LogService.error('Fonts', 'Unable to load the fonts', error))
      // React can interrupt a render in a transition, so that the first render doesn't delay other start-up tasks.
      .finally(() => startTransition(() => setIsReady(true)));
  }, []);
  return isReady;
}
