export interface TagCameraProps {
  /** Takes the text of a barcode; may come several times for the same one. */
  onRead: (text: string) => void;
  /** What is read, for a browser, where it is typed. */
  label: string;
}
