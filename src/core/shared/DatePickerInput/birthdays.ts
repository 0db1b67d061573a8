import type { PersonalInfo } from '@/domain/customer';

/** Youngest and oldest customer, in years. */
export const MIN_AGE = 14;
export const MAX_AGE = 100;

function yearsBefore(day: Date, years: number): Date {
  const date = new Date(day);
  date.setFullYear(day.getFullYear() - years);
  date.setHours(0, 0, 0, 0);
  return date;
}

/** Selectable range of birthdays in local time. The latest date counts as "no birthday" (see `DatePickerInput`). */
export const birthdayBounds = (today = new Date()) => ({
  earliest: yearsBefore(today, MAX_AGE),
  latest: yearsBefore(today, MIN_AGE),
});

/** The birthday at noon, so that time zones can't change the day. Undefined unless day, month and year are known. */
export function birthdayOf({ birthYear, birthMonth, birthDay }: PersonalInfo): Date | undefined {
  return birthYear && birthMonth && birthDay ? new Date(birthYear, birthMonth - 1, birthDay, 12) : undefined;
}
