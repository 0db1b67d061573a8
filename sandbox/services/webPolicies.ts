/*
 * Builds the help and legal pages of one brand in one language as pieces of HTML. `policyPages`
 * picks the builder for the language from `TEXTS`, gives it the brand's name and the shipping
 * parts for the country, and returns the finished pages by file name. The country affects only the
 * shipping page; the other texts are fixed apart from the brand's name. Nothing is kept between
 * calls, so each call builds the pages again.
 */
import { brandName } from '../world/basics';
import { FREE_SHIPPING_FROM, SHIPPING_METHODS } from '../world/shipping';
import type { Brand, Country, Language } from '../world/types';

/**
 * `body` has no main heading; the caller adds one from `title`.
 */
type Page = { title: string; body: string };
/**
 * Both strings are inserted as HTML without escaping. The question about rewards relies on this
 * for its element with the id "loyalty". New text must therefore write an ampersand or a less-than
 * sign as an entity.
 */
type Part = readonly [heading: string, text: string];

/**
 * Each part becomes a second-level heading and one paragraph, in the order given. An empty list
 * gives an empty body, which would happen to the shipping page if no method served the country.
 */
const page = (title: string, parts: readonly Part[]): Page => ({
  title,
  body: parts.map(([heading, text]) => `<h2>${heading}</h2><p>${text}</p>`).join('\n'),
});

/** Describes how the shop ships parcels in a country. */
const shippingParts = (language: Language, country: Country): Part[] =>
  SHIPPING_METHODS.filter(({ id, countries }) => countries.includes(country) && id !== 'EGiftCard').map(
    ({ name, description, isFreeOnLargeOrders }) => {
      const from = FREE_SHIPPING_FROM.everybody;
      // Both sentences are built and the language selects one. The leading space separates it from
      // the full stop that the next line puts after the description.
      const free = { en: ` Free on orders of $${from} or more.`, fr: ` Gratuite dès ${from} $.` }[language];
      // The descriptions are expected to come without a closing full stop. "In two days" becomes
      // "In two days." and, for a method that is free on large orders, the sentence about the
      // minimum follows.
      return [name[language], `${description[language]}.${isFreeOnLargeOrders ? free : ''}`];
    },
  );

/**
 * The entries are functions because the brand's name and the shipping parts are known only when a
 * page is requested. The type requires a builder for each language, but page names are plain
 * strings, so the compiler doesn't notice a page that exists in one language only. Add or rename a
 * page in both builders, or its address will stop working in one of them.
 */
const TEXTS: Record<Language, (name: string, shipping: readonly Part[]) => Record<string, Page>> = {
  en: (name, shipping) => ({
    FAQ: page('Help and questions', [
      [
        'Where is my order?',
        'Open your profile in the app and choose Orders. Every parcel shows its tracking link there.',
      ],
      [
        'Can I change an order?',
        'For an hour after you place it. Write to us through the contact form and give the order number.',
      ],
      [
        'How do I find my size?',
        'Every product page has a size chart with body measurements in inches and centimetres.',
      ],
      [
        '<span id="loyalty">How do rewards work?</span>',
        `You earn points with every purchase at ${name} and turn them into dollars off at checkout. Joining is free.`,
      ],
    ]),
    'shipping-policy': page('Shipping', shipping),
    'return-policy': page('Returns', [
      ['30 days', 'Unworn pieces with their tags come back for a refund, by mail or in any store.'],
      ['Final sale', 'Pieces marked final sale, swimwear without its hygienic liner and gift cards can’t be returned.'],
    ]),
    'privacy-policy': page('Privacy', [
      ['What we keep', 'Your contact details, your orders and what you tell us about your preferences.'],
      [
        'What for',
        `To run the shop and, if you agree, to send you news from ${name}. You can withdraw at any time in your profile.`,
      ],
      ['Your rights', 'Ask us for a copy of your data, or delete your account in the app.'],
    ]),
    'terms-condition': page('Terms and conditions', [
      ['Prices', 'Prices are in the shop’s currency, before taxes. We correct obvious mistakes before we ship.'],
      ['Promotions', 'One code for each order, while quantities last, unless a promotion says otherwise.'],
      ['Rewards', 'Points have no cash value and expire after twelve months without a purchase.'],
    ]),
  }),
  // The keys and the id "loyalty" are the same as in English, so a file name or a link to that
  // question works in both languages.
  fr: (name, shipping) => ({
    FAQ: page('Aide et questions', [
      [
        'Où est ma commande?',
        'Ouvrez votre profil dans l’application, puis Commandes. Chaque colis y affiche son lien de suivi.',
      ],
      [
        'Puis-je modifier une commande?',
        'Dans l’heure qui suit. Écrivez-nous avec le formulaire et indiquez le numéro de commande.',
      ],
      [
        'Comment trouver ma taille?',
        'Chaque page de produit présente un guide des tailles en pouces et en centimètres.',
      ],
      [
        '<span id="loyalty">Comment fonctionnent les récompenses?</span>',
        `Chaque achat chez ${name} donne des points, à échanger contre des rabais à la caisse. L’adhésion est gratuite.`,
      ],
    ]),
    'shipping-policy': page('Livraison', shipping),
    'return-policy': page('Retours', [
      [
        '30 jours',
        'Retournez les articles non portés, avec leurs étiquettes, par la poste ou en magasin. Nous les remboursons.',
      ],
      [
        'Vente finale',
        'Les articles en vente finale, les maillots sans protection hygiénique et les cartes cadeaux ne sont pas repris.',
      ],
    ]),
    'privacy-policy': page('Confidentialité', [
      ['Ce que nous gardons', 'Vos coordonnées, vos commandes et les préférences que vous nous confiez.'],
      [
        'Pourquoi',
        `Pour tenir la boutique et, si vous l’acceptez, vous envoyer des nouvelles de ${name}. Vous pouvez retirer votre accord dans votre profil.`,
      ],
      ['Vos droits', 'Demandez une copie de vos données ou supprimez votre compte dans l’application.'],
    ]),
    'terms-condition': page('Conditions d’utilisation', [
      [
        'Prix',
        'Les prix sont dans la devise de la boutique, taxes en sus. Les erreurs évidentes sont corrigées avant l’envoi.',
      ],
      ['Promotions', 'Un code par commande, jusqu’à épuisement des stocks, sauf indication contraire.'],
      ['Récompenses', 'Les points n’ont aucune valeur en argent et expirent après douze mois sans achat.'],
    ]),
  }),
};

/** Returns the legal and help pages that the app links to, by file name. */
export function policyPages(brand: Brand, language: Language, country: Country): Map<string, Page> {
  // The five pages give ten entries: `FAQ`, for example, is found as "kst-FAQ.html" and
  // "tov-FAQ.html". The text in both is that of the requested brand, whatever the prefix. Names
  // are case-sensitive, so "kst-faq.html" finds nothing. The two entries of a page share one
  // object, so changing it through one name would also change it under the other.
  const pages = TEXTS[language](brandName(brand), shippingParts(language, country));
  // Offer each page under both brands' prefixes, since some links use the other brand's prefix.
  return new Map(
    Object.entries(pages).flatMap(([name, one]) => ['kst', 'tov'].map((prefix) => [`${prefix}-${name}.html`, one])),
  );
}
