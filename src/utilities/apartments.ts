/** An apartment after the street. It contains a digit or is a single letter, unlike the "Ste" of "Ste Catherine". */
const UNIT =
  /[\s,]+(?:#|(?:apt|apartment|app|appartement|unit|unité|suite|ste|bureau)(?![a-z]))[.#\s]*([a-z]|[\w-]*\d[\w-]*)$/i;

/**
 * Adds the typed apartment to a suggested street that contains only the building. The apartment can precede the house
 * number, as in "3-218 Queen Street", or follow the street, as in "218 Queen Street, Apt 3".
 */
export function withTypedApartment(suggested: string, typed: string): string {
  const [, apartment = '', number] = /^(.+- ?)(\d+)/.exec(typed) ?? [];
  if (suggested.startsWith(`${number} `)) return apartment + suggested;
  const [unit = '', name] = UNIT.exec(typed.trimEnd()) ?? [];
  // The number can also belong to the street, as in "1420 Highway #7".
  const isKnown = !name || new RegExp(`\\s#?${name}\\b`, 'i').test(suggested);
  return isKnown ? suggested : suggested + unit;
}
