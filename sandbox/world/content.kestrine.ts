import type { HomeBlock, Shelf } from './content';
import { banner, besidePicture, hero, isForWinter, pageEnd, panel, productRow, scenesOf, screenLink, text, words } from './contentParts';

const { scene, slide } = scenesOf('kestrine');

const giftCards = () =>
  panel(
    'kst-gift-cards',
    'Medium',
    scene('gift-cards'),
    words(
      {
        title: text('Let them\nchoose', 'Le plaisir\nde choisir'),
        description: text('Sent today', 'Envoyées aujourd’hui'),
        ctaLinkText: text('Give a card', 'Offrir une carte'),
        link: screenLink('Giftcard', text('Gift cards', 'Cartes cadeaux')),
      },
      besidePicture,
    ),
  );

export const KESTRINE_HOME = (shelf: Shelf): HomeBlock[] => [
  hero('kst-hero-guests', 'guests', 'Large', [
    {
      ...slide('new-season'),
      cta: words({
        preTitle: text('Winter collection', 'Collection hiver'),
        title: text('Warm from door to door', 'Bien au chaud, partout'),
        description: text('Wool coats and thick knits.', 'Laine, torsades et grosses mailles.'),
        ctaLinkText: text('See what is new', 'Voir les nouveautés'),
        link: shelf.category('kst_new'),
      }),
    },
    {
      ...slide('dresses'),
      cta: words({
        title: text('An evening in satin', 'Une soirée en satin'),
        description: text('For the long nights of the season.', 'Pour les longues soirées des Fêtes.'),
        ctaLinkText: text('Shop dresses', 'Voir les robes'),
        link: shelf.category('kst_dresses'),
      }),
    },
    // Slides with a video are only for the web shop. The app has to skip them.
    { ...scene('knitwear'), brightcoveId: '6318804412112' },
    {
      ...slide('members'),
      cta: words({
        preTitle: text('Rewards', 'Récompenses'),
        title: text('Points on every piece', 'Chaque achat compte'),
        description: text('Joining is free and takes a minute.', 'Adhérez gratuitement en une minute.'),
        ctaLinkText: text('Discover rewards', 'Découvrir les récompenses'),
        link: screenLink('LoyaltyScreen', text('Rewards', 'Récompenses')),
      }),
    },
  ]),
  hero('kst-hero-members', 'members', 'Large', [
    {
      ...slide('members'),
      cta: words({
        preTitle: text('For members', 'Pour les membres'),
        title: text('First in line', 'En primeur pour vous'),
        description: text(
          'New pieces are yours three days before everybody else.',
          'Les nouveautés sont à vous trois jours avant tout le monde.',
        ),
        ctaLinkText: text('Early access', 'Accès privilégié'),
        link: shelf.category('kst_early_access'),
      }),
    },
    {
      ...slide('new-season'),
      cta: words({
        preTitle: text('Winter collection', 'Collection hiver'),
        title: text('Warm from door to door', 'Bien au chaud, partout'),
        ctaLinkText: text('See what is new', 'Voir les nouveautés'),
        link: shelf.category('kst_new'),
      }),
    },
    {
      ...slide('sale'),
      cta: words({
        title: text('Your price this week', 'Votre prix cette semaine'),
        description: text('Member prices on tops and trousers.', 'Prix membres sur les hauts et les pantalons.'),
        ctaLinkText: text('See member prices', 'Voir les prix membres'),
        link: shelf.category('kst_member_price'),
      }),
    },
  ]),
  banner('kst-shipping', {
    text: text('Free shipping over $75.', 'Livraison gratuite dès 75 $.'),
    textColor: '#212121',
    backgroundColor: '#efeae3',
    cta: screenLink('StoreFinderScreen', text('Or pick up in store', 'Ou ramassage en magasin')),
  }),
  productRow(
    'kst-new-row',
    text('New this week', 'Nouveautés de la semaine'),
    shelf.products((product) => product.isNew && isForWinter(product)),
  ),
  panel(
    'kst-knitwear',
    'Medium',
    scene('knitwear'),
    words(
      {
        preTitle: text('The knitwear edit', 'L’édition tricot'),
        title: text('Soft\ncompany', 'Douce\ncompagnie'),
        ctaLinkText: text('Shop sweaters', 'Voir les tricots'),
        link: shelf.category('kst_tops_sweaters'),
      },
      besidePicture,
    ),
  ),
  panel(
    'kst-tailoring',
    'Medium',
    scene('tailoring'),
    words(
      {
        preTitle: text('Tailoring', 'Tailleurs'),
        title: text('Monday,\nsorted', 'Lundi?\nC’est réglé'),
        ctaLinkText: text('Shop blazers', 'Voir les blazers'),
        link: shelf.category('kst_jackets_blazers'),
      },
      { ...besidePicture, textAlignHorizontal: 'Right' },
    ),
  ),
  banner('kst-sale', {
    backgroundColor: '#6b1f33',
    text: text('Winter sale, up to 50% off', 'Soldes d’hiver, jusqu’à 50 %'),
    textColor: '#ffffff',
    textSize: 'Large',
    height: 'Tall',
    cta: shelf.category('kst_sale'),
  }),
  // This panel continues the banner above with a knitted band in the same colour.
  panel(
    'kst-sale-band',
    'ExtraSmall',
    scene('knit-border'),
    words({ description: text('Sale', 'Soldes'), link: shelf.category('kst_sale') }, { gradient: false }),
  ),
  productRow(
    'kst-best-row',
    text('Worn on repeat', 'Les préférés de toutes'),
    shelf.products((product) => product.isBestseller && isForWinter(product)),
  ),
  panel(
    'kst-coats',
    'Small',
    scene('outerwear'),
    words(
      {
        title: text('Made for\nminus ten', 'Faits pour\nmoins dix'),
        ctaLinkText: text('Shop coats', 'Voir les manteaux'),
        link: shelf.category('kst_jackets_coats'),
      },
      besidePicture,
    ),
  ),
  giftCards(),
  ...pageEnd('kestrine'),
];

export const KESTRINE_DRAFTS = {
  spring: (shelf: Shelf): HomeBlock[] => [
    hero('kst-spring-hero', 'guests', 'Large', [
      {
        ...slide('linen'),
        cta: words({
          preTitle: text('Spring collection', 'Collection printemps'),
          title: text('Light layers, long days', 'Tenues légères, longues journées'),
          description: text('Washed linen that gets softer every year.', 'Du lin lavé, plus doux chaque année.'),
          ctaLinkText: text('Shop linen', 'Voir le lin'),
          link: shelf.category('kst_linen'),
        }),
      },
    ]),
    panel(
      'kst-spring-denim',
      'Medium',
      scene('denim'),
      words(
        {
          title: text('Three blues,\none spring', 'Trois bleus,\nun printemps'),
          ctaLinkText: text('Shop jeans', 'Voir les jeans'),
          link: shelf.category('kst_jeans'),
        },
        besidePicture,
      ),
    ),
    ...pageEnd('kestrine'),
  ],
  getaway: (shelf: Shelf): HomeBlock[] => [
    hero('kst-getaway-hero', 'guests', 'Large', [
      {
        ...slide('swim'),
        cta: words({
          preTitle: text('Winter getaway', 'Escapade au soleil'),
          title: text('Out of office', 'Absente du bureau'),
          description: text('Swimwear and cover-ups for two weeks of sun.', 'Maillots et paréos pour deux semaines au soleil.'),
          ctaLinkText: text('Shop swimwear', 'Voir les maillots'),
          link: shelf.category('kst_swimwear'),
        }),
      },
    ]),
    productRow(
      'kst-getaway-row',
      text('Pack light', 'Valise légère'),
      shelf.products((product) => ['linen', 'cotton'].includes(product.style.material)),
    ),
    giftCards(),
    ...pageEnd('kestrine'),
  ],
};
