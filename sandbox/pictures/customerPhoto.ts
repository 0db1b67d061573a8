import type { Drawing } from './drawing';
import { drawProduct, type Subject } from './productPicture';

/** Draws a customer's photo of a garment. Each photo shows another person, since its name is the seed. */
export const drawCustomerPhoto = (subject: Subject, photo: string): Drawing =>
  drawProduct({ ...subject, seed: photo }, 'worn');
