export function ellipsifyString(text: string, maximumLength: number): string {
  return text.length > maximumLength ? `${text.slice(0, maximumLength)}...` : text;
}

export const toSentenceCase = (text: string | undefined): string =>
  text ? text.charAt(0).toUpperCase() + text.slice(1).toLowerCase() : '';

/**
 * Capitalises each word. Unlike the style `textTransform: 'capitalize'`, keeps the other letters on iPhones, too: the
 * style would turn "McKayla" into "Mckayla".
 */
export const capitalizeWords = (text: string): string => text.replace(/(^|[\s-])\S/g, (start) => start.toUpperCase());

/** Converts a text for comparisons that ignore accents, upper case and spaces around the text. */
export const fold = (text: string): string => text.normalize('NFD').replace(/\p{M}/gu, '').trim().toLowerCase();
