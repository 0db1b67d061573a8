/*
 * Provides the texts for buying a gift card, either as a physical card sent by post or as an
 * electronic one sent by email. Both kinds have a card name, a banner and a description, so one
 * layout can show either; the electronic kind adds a placeholder for the personal message. The
 * captions of the button for adding to the bag are shared by both.
 */
import { rows } from '../rows';

/**
 * The limit of 250 characters in `e.messagePlaceholder` is only wording and is repeated in each
 * translation. If the limit of the message field changes, all three strings have to change with
 * it. The banners and descriptions have separate `en`, `enUS` and `enTovrin` versions that differ
 * in content and not just in spelling, so a change to the offer, such as where a card can be
 * redeemed, must be made in each of them as well as in both French versions.
 */
export const giftCard = rows({
  card: { en: 'Gift Card', fr: 'Carte Cadeau' },
  physical: {
    card: { en: 'PHYSICAL CARD', fr: 'Carte Cadeau Physique' },
    banner: {
      en: 'The gift that always fits',
      enUS: 'Touch it, Feel it',
      enTovrin: 'The Perfect Present',
      fr: 'Le cadeau qui lui va toujours',
      frTovrin: 'Le cadeau parfait',
    },
    description: {
      en: 'The prettiest things come in small packages. This season, get her the gift that always fits. Sent straight to her door, it can be redeemed like cash online or in store.',
      enUS: 'Give a gift that never goes out of style. Choose a Kestrine gift card for someone special and we’ll ship it in a cool package right to her door. Use it online or in store.',
      enTovrin:
        'Purchase a gift card for someone special and have it shipped right to their door. Can be used online or in-store.',
      fr: 'Les plus jolies choses se cachent dans les petits paquets. Cette saison, offrez le cadeau qui lui va toujours. Livrée directement à sa porte, la carte s’utilise comme de l’argent comptant, en ligne ou en magasin.',
      frTovrin:
        'Achète une carte cadeau pour une personne spéciale et fais-la livrer directement à sa porte. Elle peut être utilisée en ligne ou en magasin.',
    },
  },
  e: {
    card: { en: 'E-GIFT CARD', fr: 'Carte Cadeau Électronique' },
    banner: {
      en: 'Straight to her inbox',
      enUS: 'Send it now',
      enTovrin: 'Send Now!',
      fr: 'Directement dans sa boîte courriel',
      frTovrin: 'Envoie-la maintenant!',
    },
    description: {
      en: 'Need a gift but have no time left to shop? No problem at all. Send the perfect gift straight to her inbox. No card, no hassle, just an instant gift. It can be redeemed online or in store.',
      enUS: 'Need a great last-minute gift? A Kestrine e-gift card goes straight to her inbox. No shipping, no card to lose and no hassle. She can redeem it online or in store.',
      enTovrin:
        'Need it now? Purchase an e-gift card for someone special and have it sent straight to their inbox. Can be used online or in-store.',
      fr: 'Besoin d’un cadeau, mais pas le temps de magasiner? Aucun problème. Envoyez le cadeau parfait directement dans sa boîte courriel. Pas de carte, pas de tracas, un cadeau instantané. Il s’utilise en ligne ou en magasin.',
      frTovrin:
        'Besoin d’un cadeau tout de suite? Achète une carte cadeau électronique pour une personne spéciale et envoie-la directement dans sa boîte courriel. Elle peut être utilisée en ligne ou en magasin.',
    },
    messagePlaceholder: {
      en: 'Enter your message (max 250 characters)',
      fr: 'Écrivez votre message (maximum 250 caractères)',
      frTovrin: 'Écris ton message (maximum 250 caractères)',
    },
  },
  addToBagDefault: { en: 'add to bag', fr: 'Ajouter au sac' },
  addToBagAdded: { en: 'added', fr: 'Ajouté!' },
});
