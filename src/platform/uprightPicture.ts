// Don't use the newer `File` class: its browser types lack `delete`, and this file is also type-checked for browsers.
import { deleteAsync } from 'expo-file-system/legacy';
// Don't use the newer `ImageManipulator.manipulate`: its browser types are wrong, too.
import { type ImageResult, manipulateAsync, type SaveOptions } from 'expo-image-manipulator';

import { LONGEST_SIDE } from './photoTypes';

export interface Picture {
  uri: string;
  width: number;
  height: number;
}

/**
 * Replaces a temporary picture with an upright copy, without metadata such as the location. Scales down large pictures.
 * Cameras often save pictures lying on their side and store the rotation as metadata, which some services and libraries
 * ignore.
 */
export async function replaceWithUpright({ uri, width, height }: Picture, options?: SaveOptions): Promise<ImageResult> {
  const resize = width > height ? { width: LONGEST_SIDE } : { height: LONGEST_SIDE };
  const isLarge = Math.max(width, height) > LONGEST_SIDE;
  try {
    return await manipulateAsync(uri, isLarge ? [{ resize }] : [], { compress: 0.8, ...options });
  } finally {
    await deleteAsync(uri, { idempotent: true });
  }
}
