import type { RefObject } from 'react';
import type { View } from 'react-native';

/** Browsers that can't hand files to other apps save the picture. */
export async function sharePicture(view: RefObject<View | null>): Promise<{ app?: string; shared: boolean }> {
  const { html2canvas } = await import('html2canvas-pro');
  // It measures the texts in a copy of the page, which would lack the fonts that scripts have added.
  const onclone = (copy: Document) => document.fonts.forEach((face) => copy.fonts.add(face));
  const canvas = await html2canvas(view.current as unknown as HTMLElement, { logging: false, onclone });
  const address = canvas.toDataURL('image/png');
  const file = new File([await (await fetch(address)).blob()], 'receipt.png', { type: 'image/png' });
  if (navigator.canShare?.({ files: [file] })) {
    try {
      await navigator.share({ files: [file] });
      return { shared: true };
    } catch (error) {
      if (error instanceof DOMException && error.name === 'AbortError') return { shared: false };
      // Some desktops offer to share and then refuse.
    }
  }
  const link = document.createElement('a');
  link.href = address;
  link.download = file.name;
  link.click();
  return { app: 'download', shared: true };
}
