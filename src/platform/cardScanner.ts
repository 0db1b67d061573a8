import { requireOptionalNativeModule } from 'expo';
import { deleteAsync } from 'expo-file-system/legacy';

import type { ScannedCard } from './cardCameraTypes';
import { isCardNumber, readExpiry } from './payment/cardRules';
import { type Picture, replaceWithUpright } from './uprightPicture';

interface TextExtractor {
  extractTextFromImage: (path: string) => Promise<string[]>;
}

// Don't import `expo-text-extractor`: its script throws in builds without its native module.
const extractor = requireOptionalNativeModule<TextExtractor>('ExpoTextExtractor');

export const canReadText = extractor !== null;

const NUMBER = /\b(?:\d{4}[ -]?){3}\d{4}\b|\b3\d{3}[ -]?\d{6}[ -]?\d{5}\b/g;
const EXPIRY = /\b(\d\d) ?\/ ?(?:20)?(\d\d)\b/g;
const NAME = /^\p{Lu}[\p{Lu}'’.-]*(?: \p{Lu}[\p{Lu}'’.-]*){1,3}$/u;
/** Words in capitals that aren't part of a name. */
const NO_NAME =
  /\b(?:VALID|GOOD|THRU|FROM|UNTIL|END|EXPIRES?|MONTH|YEAR|MEMBER|SINCE|DEPUIS|MEMBRE|EXPIRE|FIN|BANK|BANQUE|CREDIT|DEBIT|CARD|CARTE|VISA|MASTERCARD|AMERICAN|EXPRESS|DISCOVER|WORLD|ELITE|GOLD|PLATINUM|INFINITE|REWARDS)\b/;

/**
 * Finds the card's data in the texts of a picture, which are ordered from top to bottom. Returns undefined if the texts
 * contain no valid card number.
 */
export function findCard(texts: readonly string[]): ScannedCard | undefined {
  const lines = texts.flatMap((text) => text.split('\n')).map((line) => line.trim());
  // The number may be split over several texts.
  const all = lines.join(' ');
  const number = Array.from(all.matchAll(NUMBER), ([found]) => found.replace(/\D/g, '')).find(isCardNumber);
  if (!number) return undefined;
  // Use the last date: the first one may be the start of the card's validity.
  const expiry = Array.from(all.matchAll(EXPIRY), ([, month, year]) => readExpiry(`${month}${year}`))
    .filter((date) => date !== undefined)
    .at(-1);
  const holder = lines.findLast((line) => NAME.test(line) && !NO_NAME.test(line));
  return { number, expiry, holder };
}

/** Reads the card in a picture, then deletes the picture. */
export async function readCard(picture: Picture): Promise<ScannedCard | undefined> {
  // On iPhones, the text recognition ignores the rotation in the metadata.
  const { uri } = await replaceWithUpright(picture);
  try {
    return findCard((await extractor?.extractTextFromImage(uri.replace('file://', ''))) ?? []);
  } finally {
    await deleteAsync(uri, { idempotent: true });
  }
}
