import type { Brand, Categories, Category, ColourProduct, Text } from './types';

type Row = readonly [
  id: string,
  en: string,
  fr: string,
  inside?: readonly Row[],
  isHidden?: 'hidden',
];

const KESTRINE: readonly Row[] = [
  ['kst_new', 'New Arrivals', 'Nouveautés'],
  [
    'kst_clothing',
    'All Clothing',
    'Tous les vêtements',
    [
      [
        'kst_dresses',
        'Dresses',
        'Robes',
        [
          ['kst_dresses_midi', 'Midi & Maxi', 'Midi et longues'],
          ['kst_dresses_short', 'Short Dresses', 'Robes courtes'],
        ],
      ],
      [
        'kst_tops',
        'Tops',
        'Hauts',
        [
          ['kst_tops_blouses', 'Blouses & Shirts', 'Blouses et chemises'],
          ['kst_tops_tshirts', 'T-Shirts', 'T-shirts'],
        ],
      ],
      ['kst_tops_sweaters', 'Sweaters', 'Tricots'],
      [
        'kst_jackets',
        'Jackets & Coats',
        'Vestes et manteaux',
        [
          ['kst_jackets_blazers', 'Blazers', 'Blazers'],
          ['kst_jackets_coats', 'Coats', 'Manteaux'],
        ],
      ],
      ['kst_pants', 'Pants', 'Pantalons'], ['kst_jeans', 'Jeans', 'Jeans'],
      ['kst_skirts', 'Skirts', 'Jupes'],
    ],
  ],
  ['kst_swimwear', 'Swimwear', 'Maillots', [['kst_swimwear_wavelin', 'Wavelin', 'Wavelin']]],
  [
    'kst_accessories',
    'Accessories',
    'Accessoires',
    [['kst_accessories_bags', 'Bags', 'Sacs'], ['kst_accessories_scarves', 'Scarves', 'Foulards']],
  ],
  ['kst_unisex', 'Unisex', 'Unisexe'], ['kst_sale', 'Sale', 'Soldes'],
  ['kst_linen', 'The Linen Edit', 'L’édition lin', [], 'hidden'],
  ['kst_early_access', 'Early Access', 'Accès privilégié', [], 'hidden'],
  ['kst_member_price', 'Member Prices', 'Prix membres', [], 'hidden'],
];

const TOVRIN: readonly Row[] = [
  ['tvr_new', 'Just In', 'Tout frais'],
  [
    'tvr_clothing',
    'All Clothing',
    'Tous les vêtements',
    [
      [
        'tvr_tops',
        'Tops',
        'Hauts',
        [
          ['tvr_tops_tshirts', 'Tees & Tanks', 'T-shirts et camisoles'],
          ['tvr_tops_blouses', 'Going-Out Tops', 'Hauts pour sortir'],
        ],
      ],
      ['tvr_tops_sweats', 'Sweats & Knits', 'Cotons ouatés et tricots'],
      ['tvr_dresses', 'Dresses', 'Robes'], ['tvr_jeans', 'Jeans', 'Jeans'],
      ['tvr_pants', 'Pants & Shorts', 'Pantalons et shorts'], ['tvr_skirts', 'Skirts', 'Jupes'],
      ['tvr_jackets', 'Jackets', 'Vestes'],
    ],
  ],
  ['tvr_swim', 'Swim', 'Maillots'],
  [
    'tvr_accessories',
    'Accessories',
    'Accessoires',
    [['tvr_accessories_bags', 'Bags', 'Sacs'], ['tvr_accessories_scarves', 'Scarves', 'Foulards']],
  ],
  ['tvr_unisex', 'Unisex', 'Unisexe'], ['tvr_sale', 'Sale', 'Soldes'],
  ['tvr_festival', 'Festival Shop', 'Boutique festival', [], 'hidden'],
  ['tvr_early_access', 'Early Access', 'Accès privilégié', [], 'hidden'],
  ['tvr_member_price', 'Member Prices', 'Prix membres', [], 'hidden'],
];

const TOP: Record<Brand, string[]> = {
  kestrine: [
    'kst_new',
    'kst_clothing',
    'kst_dresses',
    'kst_tops',
    'kst_tops_sweaters',
    'kst_jackets',
    'kst_pants',
    'kst_jeans',
    'kst_skirts',
    'kst_swimwear',
    'kst_accessories',
    'kst_unisex',
    'kst_sale',
  ],
  tovrin: [
    'tvr_new',
    'tvr_clothing',
    'tvr_tops',
    'tvr_tops_sweats',
    'tvr_dresses',
    'tvr_jeans',
    'tvr_pants',
    'tvr_skirts',
    'tvr_jackets',
    'tvr_swim',
    'tvr_accessories',
    'tvr_unisex',
    'tvr_sale',
  ],
};

export function createCategories(): Categories {
  const byId = new Map<string, Category>();
  const add = (
    id: string,
    name: Text,
    inside: readonly Row[],
    parentId?: string,
    isInMenu = true,
  ) => {
    byId.set(id, { id, name, parentId, isInMenu, childIds: inside.map(([childId]) => childId) });
    for (const [childId, en, fr, rows = [], hidden] of inside)
      add(childId, { en, fr }, rows, id, !hidden);
  };
  add('root', { en: 'Catalogue', fr: 'Catalogue' }, [...KESTRINE, ...TOVRIN]);
  return {
    byId,
    top: TOP,
    pathTo(id) {
      const path: Category[] = [];
      for (let category = byId.get(id); category; category = byId.get(category.parentId ?? '')) {
        path.unshift(category);
      }
      return path;
    },
  };
}

/** Returns all categories that list the product, including parent categories and lists such as new arrivals. */
export function categoriesOf(product: ColourProduct, categories: Categories): Set<string> {
  const ids = [...product.style.categoryIds, ...product.listIds];
  return new Set(ids.flatMap((id) => categories.pathTo(id).map((category) => category.id)));
}
