import type { Drawing } from './drawing';
import { drawProduct, type Subject } from './productPicture';

/** A garment as customers show it: on another person each time, and at home. */
export const drawCustomerPhoto = (subject: Subject, photo: string): Drawing =>
  drawProduct({ ...subject, seed: photo }, 'worn');
