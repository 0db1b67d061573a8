import { rows } from '../rows';

export const onboarding = rows({});
