import { rows } from '../rows';

export const chatbot = rows({
  button: { en: 'Chat with us', fr: 'Discutez avec nous' },
});
