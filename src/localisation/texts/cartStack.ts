import { rows } from '../rows';

export const cartStack = rows({
  navBarTitle: { en: 'Shopping Bag', fr: 'Sac' },
});
