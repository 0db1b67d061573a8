export interface TagCameraProps {
  /** Called with the text of a barcode, possibly several times for the same barcode. */
  onRead: (text: string) => void;
  /** In a browser, the label of the field in which the customer types the number. */
  label: string;
}
