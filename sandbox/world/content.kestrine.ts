import type { HomeBlock, Shelf } from './content';
import { banner, hero, pageEnd, panel, productRow, screenLink, text, words } from './contentParts';
import { scenePicture, type Scene } from './pictureAddresses';

const scene = (name: Scene) => ({ backgroundMedia: scenePicture('kestrine', name) });
const SHOP = text('Shop now', 'Magasiner');

const giftCards = () =>
  panel(
    'kst-gift-cards',
    'Medium',
    scene('gift-cards'),
    words(
      {
        title: text('Let them choose', 'Le plaisir de choisir'),
        description: text('Gift cards from $25, sent today', 'Cartes-cadeaux dès 25 $, envoyées le jour même'),
        ctaLinkText: text('Give a card', 'Offrir une carte'),
        link: screenLink('Giftcard', text('Gift cards', 'Cartes-cadeaux')),
      },
      { gradient: false, textColor: 'Dark' },
    ),
  );

export const KESTRINE_HOME = (shelf: Shelf): HomeBlock[] => [
  hero('kst-hero-guests', 'guests', 'Large', [
    {
      ...scene('new-season'),
      cta: words({
        preTitle: text('Spring collection', 'Collection printemps'),
        title: text('Light layers, long days', 'Tenues légères, longues journées'),
        description: text(
          'Soft tailoring and easy dresses for the first warm week.',
          'Des coupes souples et des robes faciles pour les premiers beaux jours.',
        ),
        ctaLinkText: text('See what is new', 'Voir les nouveautés'),
        link: shelf.category('kst_new'),
      }),
    },
    {
      ...scene('dresses'),
      cta: words({
        title: text('The dress, settled', 'La robe, tout simplement'),
        description: text('One piece and you are ready.', 'Une pièce, et vous êtes prête.'),
        ctaLinkText: text('Shop dresses', 'Voir les robes'),
        link: shelf.category('kst_dresses'),
      }),
    },
    // The app shows pictures only; editors plan videos for the web shop on the same page.
    { ...scene('linen'), brightcoveId: '6318804412112' },
    {
      ...scene('members'),
      cta: words({
        preTitle: text('Rewards', 'Récompenses'),
        title: text('Points on every piece', 'Des points à chaque achat'),
        description: text('Joining is free and takes a minute.', 'L’adhésion est gratuite et prend une minute.'),
        ctaLinkText: text('Discover rewards', 'Découvrir les récompenses'),
        link: screenLink('LoyaltyScreen', text('Rewards', 'Récompenses')),
      }),
    },
  ]),
  hero('kst-hero-members', 'members', 'Large', [
    {
      ...scene('members'),
      cta: words({
        preTitle: text('For members', 'Pour les membres'),
        title: text('First in line', 'En primeur pour vous'),
        description: text(
          'The summer pieces are yours three days before everybody else.',
          'Les pièces d’été sont à vous trois jours avant tout le monde.',
        ),
        ctaLinkText: text('Early access', 'Accès anticipé'),
        link: shelf.category('kst_early_access'),
      }),
    },
    {
      ...scene('new-season'),
      cta: words({
        title: text('Light layers, long days', 'Tenues légères, longues journées'),
        ctaLinkText: text('See what is new', 'Voir les nouveautés'),
        link: shelf.category('kst_new'),
      }),
    },
    {
      ...scene('sale'),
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
    shelf.products((product) => product.isNew),
  ),
  panel(
    'kst-linen',
    'Medium',
    scene('linen'),
    words({
      preTitle: text('The linen edit', 'L’édition lin'),
      title: text('Cool by nature', 'Naturellement frais'),
      description: text('Washed linen that gets softer every summer.', 'Du lin lavé, plus doux chaque été.'),
      ctaLinkText: SHOP,
      link: shelf.category('kst_linen'),
    }),
  ),
  panel(
    'kst-tailoring',
    'Medium',
    scene('tailoring'),
    words(
      {
        title: text('Monday, sorted', 'Le lundi, c’est réglé'),
        description: text('Blazers and trousers that travel well together.', 'Des vestons et des pantalons qui vont ensemble.'),
        ctaLinkText: text('Shop tailoring', 'Voir les tailleurs'),
        link: shelf.category('kst_jackets_blazers'),
      },
      { textAlignHorizontal: 'Center' },
    ),
  ),
  banner('kst-sale', {
    backgroundColor: '#6b1f33',
    text: text('Last sizes, up to 50% off', 'Dernières tailles, jusqu’à 50 % de rabais'),
    textColor: '#ffffff',
    textSize: 'Large',
    height: 'Tall',
    cta: shelf.category('kst_sale', text('Shop the sale >', 'Voir les soldes >')),
  }),
  // A rail of clothes right under the banner.
  panel(
    'kst-sale-rail',
    'ExtraSmall',
    scene('sale'),
    words({ description: text('Sale', 'Soldes'), link: shelf.category('kst_sale') }, { gradient: false }),
  ),
  productRow(
    'kst-best-row',
    text('Worn on repeat', 'Les préférés de toutes'),
    shelf.products((product) => product.isBestseller),
  ),
  panel(
    'kst-knitwear',
    'Small',
    scene('knitwear'),
    words({
      title: text('For cooler evenings', 'Pour les soirs frais'),
      ctaLinkText: text('Shop sweaters', 'Voir les tricots'),
      link: shelf.category('kst_tops_sweaters'),
    }),
  ),
  giftCards(),
  ...pageEnd('kestrine'),
];

export const KESTRINE_DRAFTS = {
  summer: (shelf: Shelf): HomeBlock[] => [
    hero('kst-summer-hero', 'guests', 'Large', [
      {
        ...scene('swim'),
        cta: words({
          preTitle: text('Summer', 'Été'),
          title: text('Out of office', 'Absente du bureau'),
          description: text('Swimwear and cover-ups for the lake and beyond.', 'Maillots et paréos, du chalet à la mer.'),
          ctaLinkText: text('Shop swimwear', 'Voir les maillots'),
          link: shelf.category('kst_swimwear'),
        }),
      },
    ]),
    productRow(
      'kst-summer-row',
      text('Pack light', 'Valise légère'),
      shelf.products((product) => ['linen', 'cotton'].includes(product.style.material)),
    ),
    giftCards(),
    ...pageEnd('kestrine'),
  ],
  fall: (shelf: Shelf): HomeBlock[] => [
    hero('kst-fall-hero', 'guests', 'Large', [
      {
        ...scene('outerwear'),
        cta: words({
          preTitle: text('Fall', 'Automne'),
          title: text('The coat comes first', 'D’abord, le manteau'),
          description: text('Wool and clean lines for the walk to work.', 'De la laine et des lignes nettes, du matin au soir.'),
          ctaLinkText: text('Shop coats', 'Voir les manteaux'),
          link: shelf.category('kst_jackets_coats'),
        }),
      },
    ]),
    panel(
      'kst-fall-knits',
      'Medium',
      scene('knitwear'),
      words({
        title: text('Soft on the inside', 'Douceur en mailles'),
        ctaLinkText: text('Shop knitwear', 'Voir les tricots'),
        link: shelf.category('kst_tops_sweaters'),
      }),
    ),
    ...pageEnd('kestrine'),
  ],
};
