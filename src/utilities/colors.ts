/** Adds an opacity to a colour such as "rgb(37, 37, 43)". */
export function rgba(color: string, alpha: number): string {
  const [red, green, blue] = color.match(/\d+/g) ?? [];
  return `rgba(${red}, ${green}, ${blue}, ${alpha})`;
}
