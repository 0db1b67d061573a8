import { requestPermission } from './permissions';
import type { Photo, PhotoOptions, PhotoResult } from './photoTypes';

/** Browsers on phones open the camera. Others let the customer choose a file. */
export async function takePhoto(options: PhotoOptions = {}): Promise<PhotoResult> {
  if ((await requestPermission('camera')) !== 'granted') return { outcome: 'refused' };
  return chooseFile(options, 'environment');
}

export const pickPhoto = (options: PhotoOptions = {}): Promise<PhotoResult> => chooseFile(options);

/** Always undefined: a browser keeps the page while the customer chooses a file. */
export async function getPendingPhoto(): Promise<Photo | undefined> {
  return undefined;
}

async function chooseFile({ base64 }: PhotoOptions, capture?: string): Promise<PhotoResult> {
  const input = document.createElement('input');
  input.type = 'file';
  input.accept = 'image/*';
  if (capture) input.setAttribute('capture', capture);
  const file = await new Promise<File | undefined>((resolve) => {
    input.onchange = () => resolve(input.files?.[0]);
    input.oncancel = () => resolve(undefined);
    input.click();
  });
  if (!file) return { outcome: 'cancelled' };
  try {
    const photo = { file, size: file.size, base64: base64 ? await readBase64(file) : undefined };
    return { outcome: 'photo', photo };
  } catch (error) {
    return { outcome: 'failed', reason: String(error) };
  }
}

function readBase64(file: File): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader();
    reader.onload = () => resolve(String(reader.result).replace(/^.*?,/, ''));
    reader.onerror = () => reject(reader.error ?? new Error('The file could not be read'));
    reader.readAsDataURL(file);
  });
}
