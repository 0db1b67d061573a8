/** Youngest and oldest customer, in years. */
export const MIN_AGE = 14;
export const MAX_AGE = 100;

function yearsBefore(day: Date, years: number): Date {
  const date = new Date(day);
  date.setFullYear(day.getFullYear() - years);
  date.setHours(0, 0, 0, 0);
  return date;
}

/** First and last birthday to choose from, in local time. The last one also stands for none. */
export const birthdayBounds = (today = new Date()) => ({
  earliest: yearsBefore(today, MAX_AGE),
  latest: yearsBefore(today, MIN_AGE),
});
