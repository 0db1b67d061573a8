import type { PersonalInfo } from '@/domain/customer';

/** At noon, so that no time zone moves the day; nothing unless day, month and year are known. */
export function birthdayOf({ birthYear, birthMonth, birthDay }: PersonalInfo): Date | undefined {
  return birthYear && birthMonth && birthDay ? new Date(birthYear, birthMonth - 1, birthDay, 12) : undefined;
}
