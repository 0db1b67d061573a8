import { rows } from '../rows';

export const phone = rows({
  requiredText: { en: 'Please enter a phone number', fr: 'Veuillez entrer un numéro de téléphone' },
  format: {
    en: 'Please enter information in this format (xxx) xxx-xxxx',
    fr: "Veuillez entrer l'information dans ce format (xxx)xxx-xxxx",
  },
});
