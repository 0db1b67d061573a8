/** Data read from a payment card. */
export interface ScannedCard {
  number: string;
  /** Month in two digits, year in four. */
  expiry?: { month: string; year: string };
  holder?: string;
}

export interface CardCameraProps {
  onRead: (card: ScannedCard) => void;
}
