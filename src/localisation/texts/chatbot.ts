import { rows } from '../rows';

export const chatbot = rows({
  header: { en: 'CHAT WITH US', fr: 'CLAVARDEZ AVEC NOUS' },
});
