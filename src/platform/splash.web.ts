import { readBuildSettings } from './settings';

const ID = 'splash';

export function keepSplash(): void {
  if (document.getElementById(ID)) return;
  const splash = document.createElement('div');
  splash.id = ID;
  splash.dataset.testid = ID;
  splash.textContent = (readBuildSettings().APP_NAME ?? '').toUpperCase();
  splash.style.cssText =
    'position:fixed;inset:0;z-index:9999;display:flex;align-items:center;justify-content:center;background:#fff;color:#000;font:300 28px sans-serif;letter-spacing:8px';
  document.body.appendChild(splash);
}

export async function hideSplash(): Promise<void> {
  document.getElementById(ID)?.remove();
}
