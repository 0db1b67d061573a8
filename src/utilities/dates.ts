/** Whether the start, by default now, is at or after the end. */
export function compareDates({ startDate, endDate }: { startDate?: Date; endDate: Date }): boolean {
  return (startDate ?? new Date()).getTime() >= endDate.getTime();
}
