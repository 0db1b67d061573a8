import type { HomeBlock, Shelf } from './content';
import { banner, hero, pageEnd, panel, productRow, screenLink, text, words } from './contentParts';
import { scenePicture, type Scene } from './pictureAddresses';

const scene = (name: Scene) => ({ backgroundMedia: scenePicture('tovrin', name) });

const giftCards = () =>
  panel(
    'tov-gift-cards',
    'Medium',
    scene('gift-cards'),
    words(
      {
        title: text('No idea? Good idea.', 'Pas d’idée? Bonne idée.'),
        description: text('A gift card gets there in minutes', 'Une carte-cadeau arrive en quelques minutes'),
        ctaLinkText: text('Send one', 'En envoyer une'),
        link: screenLink('Giftcard', text('Gift cards', 'Cartes-cadeaux')),
      },
      { gradient: false, textColor: 'Dark' },
    ),
  );

export const TOVRIN_HOME = (shelf: Shelf): HomeBlock[] => [
  hero('tov-hero-guests', 'guests', 'Large', [
    {
      ...scene('new-season'),
      cta: words(
        {
          preTitle: text('Just landed', 'Ça vient d’arriver'),
          title: text('Spring, but louder', 'Le printemps, en plus fort'),
          description: text('Colour on colour on colour.', 'De la couleur, puis encore de la couleur.'),
          ctaLinkText: text('Shop new', 'Voir les nouveautés'),
          link: shelf.category('tvr_new'),
        },
        { textAlignHorizontal: 'Center' },
      ),
    },
    {
      ...scene('denim'),
      cta: words(
        {
          title: text('Jeans that get you', 'Des jeans qui te comprennent'),
          description: text('Six fits, three lengths, zero drama.', 'Six coupes, trois longueurs, zéro drame.'),
          ctaLinkText: text('Find your fit', 'Trouve ta coupe'),
          link: shelf.category('tvr_jeans'),
        },
        { textAlignHorizontal: 'Center' },
      ),
    },
  ]),
  hero('tov-hero-members', 'members', 'Large', [
    {
      ...scene('members'),
      cta: words(
        {
          preTitle: text('Members only', 'Membres seulement'),
          title: text('You get it first', 'À toi d’abord'),
          description: text('Early access is open until Sunday.', 'L’accès anticipé est ouvert jusqu’à dimanche.'),
          ctaLinkText: text('Let me in', 'J’entre'),
          link: shelf.category('tvr_early_access'),
        },
        { textAlignHorizontal: 'Center' },
      ),
    },
    {
      ...scene('new-season'),
      cta: words(
        {
          title: text('Spring, but louder', 'Le printemps, en plus fort'),
          ctaLinkText: text('Shop new', 'Voir les nouveautés'),
          link: shelf.category('tvr_new'),
        },
        { textAlignHorizontal: 'Center' },
      ),
    },
  ]),
  banner('tov-members', {
    text: text('Member prices are on.', 'Les prix membres sont là.'),
    textColor: '#ffffff',
    backgroundColor: '#ed008e',
    cta: shelf.category('tvr_member_price', text('See yours', 'Voir les tiens')),
  }),
  productRow(
    'tov-new-row',
    text('Fresh picks', 'Tout nouveau'),
    shelf.products((product) => product.isNew),
  ),
  panel(
    'tov-denim',
    'Medium',
    scene('denim'),
    words({
      title: text('Blue from head to toe', 'Du bleu de la tête aux pieds'),
      description: text('Jackets, skirts and the wide leg everybody wants.', 'Vestes, jupes et la jambe large que tout le monde veut.'),
      ctaLinkText: text('Shop denim', 'Voir le denim'),
      link: shelf.category('tvr_jeans'),
    }),
  ),
  panel(
    'tov-pool',
    'Medium',
    scene('swim'),
    words({
      preTitle: text('Pool season', 'Saison piscine'),
      title: text('Mix, match, splash', 'Mélange, assortis, plonge'),
      ctaLinkText: text('Shop swim', 'Voir les maillots'),
      link: shelf.category('tvr_swim'),
    }),
  ),
  banner('tov-sale', {
    backgroundColor: '#ffe45c',
    text: text('Sale: extra 30% off', 'Soldes : 30 % de plus'),
    textColor: '#000000',
    textSize: 'Large',
    height: 'Tall',
    cta: shelf.category('tvr_sale', text('Run >', 'Cours-y >')),
  }),
  // A rail of clothes right under the banner.
  panel(
    'tov-sale-rail',
    'ExtraSmall',
    scene('sale'),
    words({ description: text('Sale', 'Soldes'), link: shelf.category('tvr_sale') }, { gradient: false }),
  ),
  productRow(
    'tov-best-row',
    text('Everyone’s wearing', 'Tout le monde les porte'),
    shelf.products((product) => product.isBestseller),
  ),
  // The bags stand in the middle of the picture: two short lines fit beside them.
  banner('tov-bags', {
    ...scene('accessories'),
    text: text('Small bags,\nbig plans.', 'Petits sacs,\ngros plans.'),
    textColor: '#000000',
    textSize: 'Small',
    textAlignHorizontal: 'Left',
    cta: shelf.category('tvr_accessories_bags', text('Look', 'Voir')),
  }),
  panel(
    'tov-sweats',
    'Small',
    scene('knitwear'),
    words({
      title: text('Couch to café', 'Du divan au café'),
      ctaLinkText: text('Shop sweats', 'Voir les cotons ouatés'),
      link: shelf.category('tvr_tops_sweats'),
    }),
  ),
  giftCards(),
  ...pageEnd('tovrin'),
];

export const TOVRIN_DRAFTS = {
  summer: (shelf: Shelf): HomeBlock[] => [
    hero('tov-summer-hero', 'guests', 'Medium', [
      {
        ...scene('swim'),
        cta: words({
          title: text('See you at the lake', 'On se voit au lac'),
          ctaLinkText: text('Shop swim', 'Voir les maillots'),
          link: shelf.category('tvr_swim'),
        }),
      },
      {
        ...scene('accessories'),
        cta: words({
          title: text('Small things, big mood', 'Petits détails, gros effet'),
          ctaLinkText: text('Shop accessories', 'Voir les accessoires'),
          link: shelf.category('tvr_accessories'),
        }),
      },
    ]),
    productRow(
      'tov-summer-row',
      text('Hot days, short list', 'Jours chauds, liste courte'),
      shelf.products((product) => ['shorts', 'skirt', 'swimwear', 'tshirt'].includes(product.style.kind)),
    ),
    ...pageEnd('tovrin'),
  ],
  fall: (shelf: Shelf): HomeBlock[] => [
    hero('tov-fall-hero', 'guests', 'Large', [
      {
        ...scene('outerwear'),
        cta: words({
          preTitle: text('Back to it', 'C’est reparti'),
          title: text('Big coat energy', 'Gros manteau, grosse énergie'),
          ctaLinkText: text('Shop jackets', 'Voir les vestes'),
          link: shelf.category('tvr_jackets'),
        }),
      },
    ]),
    giftCards(),
    ...pageEnd('tovrin'),
  ],
};
