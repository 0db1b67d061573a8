/** Whether `startDate` (default: now) is equal to or later than `endDate`. */
export function compareDates({ startDate, endDate }: { startDate?: Date; endDate: Date }): boolean {
  return (startDate ?? new Date()).getTime() >= endDate.getTime();
}
