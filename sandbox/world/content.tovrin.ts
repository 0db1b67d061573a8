import type { HomeBlock, Shelf } from './content';
import { banner, besidePicture, hero, isForWinter, pageEnd, panel, productRow, scenesOf, screenLink, text, words } from './contentParts';

const { scene, slide } = scenesOf('tovrin');
const centred = { textAlignHorizontal: 'Center' } as const;

const giftCards = () =>
  panel(
    'tov-gift-cards',
    'Medium',
    scene('gift-cards'),
    words(
      {
        title: text('No idea?\nGood idea.', 'Pas d’idée?\nBonne idée.'),
        description: text('There in minutes', 'En quelques minutes'),
        ctaLinkText: text('Send a card', 'Offrir'),
        link: screenLink('Giftcard', text('Gift cards', 'Cartes cadeaux')),
      },
      besidePicture,
    ),
  );

export const TOVRIN_HOME = (shelf: Shelf): HomeBlock[] => [
  hero('tov-hero-guests', 'guests', 'Large', [
    {
      ...slide('new-season'),
      cta: words(
        {
          preTitle: text('Just landed', 'Ça vient d’arriver'),
          title: text('Winter, but louder', 'L’hiver, en plus fort'),
          description: text('Puffers, hoodies, zero beige.', 'Doudounes, kangourous, zéro beige.'),
          ctaLinkText: text('Shop new', 'Voir les nouveautés'),
          link: shelf.category('tvr_new'),
        },
        centred,
      ),
    },
    {
      ...slide('dresses'),
      cta: words(
        {
          title: text('Out until late', 'On rentre tard'),
          description: text('Dresses that already have plans.', 'Des robes qui ont déjà des plans.'),
          ctaLinkText: text('Shop dresses', 'Voir les robes'),
          link: shelf.category('tvr_dresses'),
        },
        centred,
      ),
    },
    {
      ...slide('denim'),
      cta: words(
        {
          title: text('Jeans that get you', 'Des jeans qui te vont'),
          description: text('Six fits, three lengths, zero drama.', 'Six coupes, zéro drame.'),
          ctaLinkText: text('Find your fit', 'Trouve ta coupe'),
          link: shelf.category('tvr_jeans'),
        },
        centred,
      ),
    },
  ]),
  hero('tov-hero-members', 'members', 'Large', [
    {
      ...slide('members'),
      cta: words(
        {
          preTitle: text('Members only', 'Membres seulement'),
          title: text('You get it first', 'À toi d’abord'),
          description: text('Early access is open until Sunday.', 'L’accès privilégié est ouvert jusqu’à dimanche.'),
          ctaLinkText: text('Let me in', 'J’entre'),
          link: shelf.category('tvr_early_access'),
        },
        centred,
      ),
    },
    {
      ...slide('new-season'),
      cta: words(
        {
          title: text('Winter, but louder', 'L’hiver, en plus fort'),
          ctaLinkText: text('Shop new', 'Voir les nouveautés'),
          link: shelf.category('tvr_new'),
        },
        centred,
      ),
    },
  ]),
  banner('tov-members', {
    text: text('Yours alone:', 'Rien que pour toi :'),
    textColor: '#ffffff',
    backgroundColor: '#ed008e',
    cta: shelf.category('tvr_member_price'),
  }),
  productRow(
    'tov-new-row',
    text('Fresh picks', 'Tout nouveau'),
    shelf.products((product) => product.isNew && isForWinter(product)),
  ),
  panel(
    'tov-denim',
    'Medium',
    scene('denim'),
    words(
      {
        title: text('Blue from\nhead to toe', 'Du bleu, de\nhaut en bas'),
        ctaLinkText: text('Shop jeans', 'Voir les jeans'),
        link: shelf.category('tvr_jeans'),
      },
      besidePicture,
    ),
  ),
  panel(
    'tov-jackets',
    'Medium',
    scene('outerwear'),
    words(
      {
        preTitle: text('Puffer season', 'Saison doudoune'),
        title: text('Big coat\nenergy', 'Plus gros,\nplus chaud'),
        ctaLinkText: text('Shop jackets', 'Voir les vestes'),
        link: shelf.category('tvr_jackets'),
      },
      { ...besidePicture, textAlignHorizontal: 'Right' },
    ),
  ),
  banner('tov-sale', {
    backgroundColor: '#ffe45c',
    text: text('An extra 30% off', 'Encore 30 % de moins'),
    textColor: '#000000',
    textSize: 'Large',
    height: 'Tall',
    cta: shelf.category('tvr_sale'),
  }),
  // This panel continues the banner above with a knitted band in the same colour.
  panel(
    'tov-sale-band',
    'ExtraSmall',
    scene('knit-border'),
    words({ description: text('Sale', 'Soldes'), link: shelf.category('tvr_sale') }, { gradient: false }),
  ),
  productRow(
    'tov-best-row',
    text('Everyone’s wearing', 'Tout le monde les porte'),
    shelf.products((product) => product.isBestseller && isForWinter(product)),
  ),
  banner('tov-bags', {
    ...scene('accessories'),
    text: text('Small size,\nbig plans:', 'Petit format,\ngros plans :'),
    textColor: '#000000',
    textSize: 'Small',
    textAlignHorizontal: 'Left',
    cta: shelf.category('tvr_accessories_bags'),
  }),
  panel(
    'tov-sweats',
    'Small',
    scene('knitwear'),
    words(
      {
        title: text('Couch\nto café', 'Du divan\nau café'),
        ctaLinkText: text('Shop sweats', 'Voir'),
        link: shelf.category('tvr_tops_sweats'),
      },
      besidePicture,
    ),
  ),
  giftCards(),
  ...pageEnd('tovrin'),
];

export const TOVRIN_DRAFTS = {
  spring: (shelf: Shelf): HomeBlock[] => [
    hero('tov-spring-hero', 'guests', 'Large', [
      {
        ...slide('linen'),
        cta: words(
          {
            preTitle: text('Back to it', 'C’est reparti'),
            title: text('Spring, unbuttoned', 'Le printemps, sans façon'),
            ctaLinkText: text('Shop tops', 'Voir les hauts'),
            link: shelf.category('tvr_tops'),
          },
          centred,
        ),
      },
    ]),
    giftCards(),
    ...pageEnd('tovrin'),
  ],
  getaway: (shelf: Shelf): HomeBlock[] => [
    hero('tov-getaway-hero', 'guests', 'Medium', [
      {
        ...scene('swim'),
        cta: words(
          {
            title: text('South,\nplease', 'Cap sur\nle Sud'),
            ctaLinkText: text('Shop swim', 'Voir les maillots'),
            link: shelf.category('tvr_swim'),
          },
          besidePicture,
        ),
      },
      {
        ...scene('accessories'),
        cta: words(
          {
            title: text('Small things,\nbig mood', 'Petits détails,\ngros effet'),
            ctaLinkText: text('Shop bags', 'Voir les sacs'),
            link: shelf.category('tvr_accessories'),
          },
          besidePicture,
        ),
      },
    ]),
    productRow(
      'tov-getaway-row',
      text('Hot days, short list', 'Jours chauds, liste courte'),
      shelf.products((product) => ['shorts', 'skirt', 'swimwear', 'tshirt'].includes(product.style.kind)),
    ),
    ...pageEnd('tovrin'),
  ],
};
