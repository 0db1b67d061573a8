import { startTransition, useEffect, useState } from 'react';

import { LogService } from '@/runtime/LogService';

import { loadFonts } from './fonts';

/** False while the fonts are loading. Also becomes true if loading fails: the app then uses the system font. */
export function useFontsReady(): boolean {
  const [isReady, setIsReady] = useState(false);
  useEffect(() => {
    loadFonts()
      .catch((error: unknown) => LogService.error('Fonts', 'Unable to load the fonts', error))
      // Use a transition: React can then interrupt the first render for other start-up tasks.
      .finally(() => startTransition(() => setIsReady(true)));
  }, []);
  return isReady;
}
