import type { PersonalInfo } from '@/domain/customer';

export const ann: PersonalInfo = {
  firstName: 'Ann',
  lastName: '',
  email: 'ann@example.com',
  locale: 'en_CA',
  smsSubscription: false,
};
