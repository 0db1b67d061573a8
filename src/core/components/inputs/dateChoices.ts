export type DatePart = 'day' | 'month' | 'year';

const daysIn = (year: number, month: number): number => new Date(year, month + 1, 0).getDate();

function range(from: number, to: number): number[] {
  return Array.from({ length: Math.max(to - from + 1, 0) }, (_, index) => from + index);
}

export function clampDate(date: Date, earliest: Date, latest: Date): Date {
  if (date > latest) return new Date(latest);
  return date < earliest ? new Date(earliest) : date;
}

/** The values that one wheel offers within the bounds. `date` holds the current values. Months count from 0. */
export function choicesFor(part: DatePart, date: Date, earliest: Date, latest: Date): number[] {
  if (part === 'year') return range(earliest.getFullYear(), latest.getFullYear());

  const year = date.getFullYear();
  const isFirstYear = year === earliest.getFullYear();
  const isLastYear = year === latest.getFullYear();
  if (part === 'month') return range(isFirstYear ? earliest.getMonth() : 0, isLastYear ? latest.getMonth() : 11);

  const month = date.getMonth();
  const isFirstMonth = isFirstYear && month === earliest.getMonth();
  const isLastMonth = isLastYear && month === latest.getMonth();
  return range(isFirstMonth ? earliest.getDate() : 1, isLastMonth ? latest.getDate() : daysIn(year, month));
}

/** Returns the date after one wheel was turned. If the new month is too short, the day becomes its last day. */
export function withPart(date: Date, part: DatePart, value: number, earliest: Date, latest: Date): Date {
  const year = part === 'year' ? value : date.getFullYear();
  const month = part === 'month' ? value : date.getMonth();
  const day = Math.min(part === 'day' ? value : date.getDate(), daysIn(year, month));
  const next = new Date(date);
  next.setFullYear(year, month, day);
  return clampDate(next, earliest, latest);
}
