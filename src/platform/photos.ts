import {
  getPendingResultAsync,
  type ImagePickerAsset,
  type ImagePickerOptions,
  type ImagePickerResult,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  requestMediaLibraryPermissionsAsync,
  UIImagePickerPreferredAssetRepresentationMode,
} from 'expo-image-picker';

import { outsideFlow } from './outsideFlow';
import type { Photo, PhotoOptions, PhotoResult } from './photoTypes';

export const takePhoto = (options: PhotoOptions = {}): Promise<PhotoResult> =>
  getPhoto(requestCameraPermissionsAsync, launchCameraAsync, options);

/**
 * Lets the customer choose a photo. Android needs a permission up to version 12 only: newer versions have a photo
 * picker that gives the app nothing but the chosen photo.
 */
export const pickPhoto = (options: PhotoOptions = {}): Promise<PhotoResult> =>
  getPhoto(requestMediaLibraryPermissionsAsync, launchImageLibraryAsync, options);

/**
 * If Android killed the app while the camera or the photo library was open, returns the photo that the customer took or
 * chose there. The caller of `takePhoto` or `pickPhoto` no longer exists then. Returns each photo only once.
 */
export async function getPendingPhoto(): Promise<Photo | undefined> {
  const result = await getPendingResultAsync();
  const asset = result && 'assets' in result ? result.assets?.[0] : undefined;
  return asset && photoOf(asset);
}

function photoOf({ uri, fileName, mimeType: type = 'image/jpeg', fileSize, base64 }: ImagePickerAsset): Photo {
  const file = { uri, name: fileName ?? `photo.${type.replace(/^.*\//, '')}`, type } as unknown as Blob;
  return { file, size: fileSize, base64: base64 ?? undefined };
}

function getPhoto(
  ask: () => Promise<{ granted: boolean }>,
  open: (options: ImagePickerOptions) => Promise<ImagePickerResult>,
  { base64 = false, showProgress = (work) => work() }: PhotoOptions,
): Promise<PhotoResult> {
  return outsideFlow(async () => {
    try {
      if (!(await ask()).granted) return { outcome: 'refused' };
      const { assets } = await showProgress(() =>
        open({
          mediaTypes: ['images'],
          base64,
          // With a quality below 1, the picture is encoded again. This makes the file much smaller and removes the
          // location.
          quality: 0.8,
          // The services can't read the format in which iPhones save photos by default.
          preferredAssetRepresentationMode: UIImagePickerPreferredAssetRepresentationMode.Compatible,
        }),
      );
      if (!assets) return { outcome: 'cancelled' };
      const [asset] = assets;
      if (!asset?.uri) return { outcome: 'failed', reason: 'The picture has no address' };
      return { outcome: 'photo', photo: photoOf(asset) };
    } catch (error) {
      return { outcome: 'failed', reason: error instanceof Error ? error.message : String(error) };
    }
  });
}
