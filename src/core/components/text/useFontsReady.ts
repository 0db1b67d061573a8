import { startTransition, useEffect, useState } from 'react';

import { LogService } from '@/runtime/LogService';

import { loadFonts } from './fonts';

/** False for the moment in which the fonts load. A font that can't be had keeps nobody from shopping. */
export function useFontsReady(): boolean {
  const [isReady, setIsReady] = useState(false);
  useEffect(() => {
    loadFonts()
      .catch((error: unknown) => LogService.error('Fonts', 'Unable to load the fonts', error))
      // The screens are drawn in slices: what the start-up sequence asks for is answered in between.
      .finally(() => startTransition(() => setIsReady(true)));
  }, []);
  return isReady;
}
