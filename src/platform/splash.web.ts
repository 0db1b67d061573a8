import kestrine from '@/assets/app/splash-kestrine.png';
import tovrin from '@/assets/app/splash-tovrin.png';

import { readBuildSettings } from './settings';

const ID = 'splash';

export function keepSplash(): void {
  if (document.getElementById(ID)) return;
  const isTovrin = readBuildSettings().PROJECT === 'tovrin';
  const splash = document.createElement('div');
  splash.id = ID;
  splash.dataset.testid = ID;
  splash.style.cssText =
    'position:fixed;inset:0;z-index:9999;display:flex;align-items:center;justify-content:center;background:#fff';
  const logo = document.createElement('img');
  // In a browser, importing a picture returns its address.
  logo.src = String(isTovrin ? tovrin : kestrine);
  logo.alt = '';
  logo.width = 300;
  splash.appendChild(logo);
  document.body.appendChild(splash);
}

export async function hideSplash(): Promise<void> {
  document.getElementById(ID)?.remove();
}
