/**
 * Adds the typed apartment to a suggested street that contains only the building. In Canada, the apartment can precede
 * the house number, as in "3-218 Queen Street".
 */
export function withTypedApartment(suggested: string, typed: string): string {
  const [, apartment = '', number] = /^(.+- ?)(\d+)/.exec(typed) ?? [];
  return suggested.startsWith(`${number} `) ? apartment + suggested : suggested;
}
