export interface Photo {
  /** What a form sends: on phones the address of the file with its name and type, which their FormData takes. */
  file: Blob;
  /** In bytes; missing when the device doesn't tell. */
  size?: number;
  /** The picture itself in Base64, when it was asked for. */
  base64?: string;
}

export type PhotoAnswer =
  | { outcome: 'photo'; photo: Photo }
  | { outcome: 'cancelled' }
  /** The customer doesn't allow it; the device's settings can change that. */
  | { outcome: 'refused' }
  | { outcome: 'failed'; reason: string };

export interface PhotoOptions {
  base64?: boolean;
  /** Runs around the camera or the library: phones prepare a photo for a moment after these have closed. */
  showProgress?: <Answer>(work: () => Promise<Answer>) => Promise<Answer>;
}
