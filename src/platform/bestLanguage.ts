/**
 * Returns the first preferred language that is offered, either the whole tag or its language part ("fr" for "fr-CA").
 */
export function pickLanguage(preferred: readonly string[], offered: readonly string[]): string | undefined {
  for (const tag of preferred) {
    const match = [tag, tag.split('-')[0] ?? tag].find((candidate) => offered.includes(candidate));
    if (match) return match;
  }
  return undefined;
}
