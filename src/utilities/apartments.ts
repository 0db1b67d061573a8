const UNIT = /[\s,]+(#|(apt|apartment|app|appartement|unit|unité|suite|ste|bureau)(?=[.#\s\d]))[.#\s]*[\w-]+$/i;

/**
 * Adds the typed apartment to a suggested street that contains only the building. The apartment can precede the house
 * number, as in "3-218 Queen Street", or follow the street, as in "218 Queen Street, Apt 3".
 */
export function withTypedApartment(suggested: string, typed: string): string {
  const [, apartment = '', number] = /^(.+- ?)(\d+)/.exec(typed) ?? [];
  if (suggested.startsWith(`${number} `)) return apartment + suggested;
  const [unit = ''] = UNIT.exec(typed.trimEnd()) ?? [];
  return UNIT.test(suggested) ? suggested : suggested + unit;
}
