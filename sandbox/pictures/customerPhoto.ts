import type { Drawing } from './drawing';
import { drawProduct, type Subject } from './productPicture';

/** Draws a customer's photo of a garment. The photo's name is the seed that selects the person and the pose. */
export const drawCustomerPhoto = (subject: Subject, photo: string): Drawing =>
  drawProduct({ ...subject, seed: photo }, 'worn');
