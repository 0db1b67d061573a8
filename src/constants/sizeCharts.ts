type SizeChartNote = { readonly category: string; readonly content: string };

export type SizeChartTable = {
  readonly title: string;
  /** Empty if the first row contains the headings. */
  readonly columns: readonly string[];
  readonly items: readonly (readonly string[])[];
  readonly notes?: readonly SizeChartNote[];
};

export type SizeChartGroup = { readonly name: string; readonly categories: readonly SizeChartTable[] };

// --- Body measures in inches. All are computed from the natural waist, which is a single number or a range.

type Waist = number | readonly [from: number, to: number];

// Differences from the natural waist.
const BUST = 7.5;
const UNDER_BUST = 2.5;
const WAIST = 0;
const HIP = 10;

const LETTER_WAISTS: readonly Waist[] = [
  [22, 23.5],
  [24, 25.5],
  [26, 27.5],
  [28, 30],
  [30.5, 33],
  [33.5, 36],
];
const DOUBLE_WAISTS: readonly Waist[] = [
  [24, 27.5],
  [28, 33],
];
const DENIM_WAISTS: readonly Waist[] = [23, 24, 25, 26, 27, 28, 29.5, 31, 33, 35];
/** Waists of the even sizes. There is no even size for the smallest denim waist. */
const EVEN_WAISTS = DENIM_WAISTS.slice(1);

const LETTERS_EN = ['XXS', 'XS', 'S', 'M', 'L', 'XL'];
const LETTERS_FR = ['TTP', 'TP', 'P', 'M', 'G', 'TG'];
const DOUBLES_EN = ['XS/S', 'M/L'];
const DOUBLES_FR = ['TP/P', 'M/G'];
const EVEN_SIZES = ['00', '0', '2', '4', '6', '8', '10', '12', '14'];
const ODD_SIZES = ['00', '0', '1', '3', '5', '7', '9', '11', '13', '15'];
const DENIM_SIZES = ['23', '24', '25', '26', '27', '28', '29', '30', '31', '32'];

function inches(measure: number): string {
  return measure % 1 === 0 ? `${measure}"` : `${Math.floor(measure)} 1/2"`;
}

function measureText(waist: Waist, difference: number): string {
  return typeof waist === 'number'
    ? inches(waist + difference)
    : waist.map((end) => inches(end + difference)).join(' - ');
}

/** One row per size: the size's name, then one cell for each of `measures`. */
function sizeRows(names: readonly string[], waists: readonly Waist[], ...measures: number[]): string[][] {
  return waists.map((waist, index) => [
    names[index] ?? '',
    ...measures.map((difference) => measureText(waist, difference)),
  ]);
}

/** Rows of a belt size chart: the given cells, followed by the waist of the corresponding denim size. */
function beltRows(sizes: readonly (readonly string[])[]): string[][] {
  return DENIM_WAISTS.map((waist, index) => [...(sizes[index] ?? []), measureText(waist, WAIST)]);
}

const PANT_SIZES_BY_DENIM = ['00', '0', '0', '2', '4', '6', '8', '10', '12', '14'];

const kestrineBelts = (small: string, large: string) =>
  beltRows(DENIM_SIZES.map((denim, index) => [index < 5 ? small : large, PANT_SIZES_BY_DENIM[index] ?? '', denim]));

const tovrinBelts = (small: string, medium: string, large: string) =>
  beltRows(ODD_SIZES.map((denim, index) => [index < 5 ? small : index < 7 ? medium : large, denim]));

const SHOE_ROWS = [
  ['6.5', '37', '9.3', '23.4'],
  ['7.5', '38', '9.6', '24.3'],
  ['8.5', '39', '9.8', '25.1'],
];

// --- How to measure

const BUST_NOTE = {
  category: 'BUST',
  content: 'Measure under your arms, around the fullest part of your chest.',
};
const WAIST_NOTE = {
  category: 'NATURAL WAIST',
  content: 'Measure around the smallest part of your waistline, keeping tape a bit loose.',
};
const HIP_NOTE = {
  category: 'HIP',
  content: 'Measure around the fullest part of your body at the top of your leg.',
};

const BUST_NOTE_KESTRINE_FR = {
  category: 'POITRINE',
  content: 'Mesurez sous votre bras, autour de la partie la plus forte de votre poitrine.',
};
const WAIST_NOTE_KESTRINE_FR = {
  category: 'TAILLE NATURELLE',
  content: 'Mesurez autour de la partie la plus petite de votre taille, en ne serrant pas trop le ruban.',
};
const HIP_NOTE_KESTRINE_FR = {
  category: 'HANCHES',
  content: 'Mesurez autour de la partie la plus forte de votre corps, au haut de votre jambe.',
};

const BUST_NOTE_TOVRIN_FR = {
  category: 'POITRINE ',
  content: 'Mesure sous ton bras, autour de la partie la plus forte de ta poitrine.',
};
const WAIST_NOTE_TOVRIN_FR = {
  category: 'TAILLE NATURELLE',
  content: 'Mesure autour de la partie la plus petite de ta taille, en ne serrant pas trop le ruban.',
};
const HIP_NOTE_TOVRIN_FR = {
  category: 'HANCHES',
  content: 'Mesure autour de la partie la plus forte de ton corps, au haut de ta jambe.',
};

/** A note that applies to the whole table. */
const tableNote = (content: string): SizeChartNote[] => [{ category: ' ', content }];

const BELT_NOTE = tableNote(
  'Measure around your waistline where you normally wear your pants. Keep a finger between your body and the measuring tape to get accurate fit.',
);
const HAT_NOTE = tableNote('Measure around your head where a hat would fit comfortably.');

// --- The tables

const TOPS_EN: SizeChartTable = {
  title: 'TOPS',
  columns: ['SIZE', 'BUST', 'NATURAL WAIST'],
  items: sizeRows(LETTERS_EN, LETTER_WAISTS, BUST, WAIST),
  notes: [BUST_NOTE, WAIST_NOTE],
};
const DOUBLE_TOPS_EN: SizeChartTable = {
  title: 'TOPS',
  columns: ['DOUBLE SIZE', 'BUST', 'NATURAL WAIST'],
  items: sizeRows(DOUBLES_EN, DOUBLE_WAISTS, BUST, WAIST),
};
const DRESSES_EN: SizeChartTable = {
  title: 'DRESSES',
  columns: ['SIZE', 'BUST', 'NATURAL WAIST', 'LOW HIP'],
  items: sizeRows(LETTERS_EN, LETTER_WAISTS, BUST, WAIST, HIP),
  notes: [BUST_NOTE, WAIST_NOTE, HIP_NOTE],
};
const BOTTOMS_EN: SizeChartTable = {
  title: 'PANTS, SHORTS, SKIRTS & LEGGINGS',
  columns: ['SIZE', 'NATURAL WAIST', 'LOW HIP'],
  items: sizeRows(LETTERS_EN, LETTER_WAISTS, WAIST, HIP),
  notes: [WAIST_NOTE, HIP_NOTE],
};

const TIGHTS_EN: SizeChartTable = {
  title: 'TIGHTS',
  columns: ['HEIGHT/WEIGHT', 'SIZE'],
  items: [
    ['5\'1" TO 5\'7" / 95-145 LBS', 'S/M'],
    ['5\'7" TO 6\'0" / 145-175 LBS', 'M/L'],
  ],
};
const TIGHTS_FR: SizeChartTable = {
  title: 'COLLANTS',
  columns: ['TAILLE', 'GRANDEUR', 'POIDS'],
  items: [
    ['P/M', '5\'1" À 5\'7"', '95-145 LBS'],
    ['M/G', '5\'7" À 6\'0"', '145-175 LBS'],
  ],
};

const hatsEn = (oneSize: string): SizeChartTable => ({
  title: 'HATS',
  columns: ['SIZE RANGE', 'SIZE'],
  items: [
    ['S/M', '22" in circumference'],
    ['M/L', '23" in circumference'],
    ['0/S', `${oneSize} in circumference`],
  ],
  notes: HAT_NOTE,
});
const hatsFr = (note: string): SizeChartTable => ({
  title: 'CHAPEAUX',
  columns: ['TAILLE', 'CIRCONFÉRENCE DE LA TÊTE'],
  items: [
    ['P/M', '22"'],
    ['M/G', '23"'],
    ['T/U', '22" à 23"'],
  ],
  notes: tableNote(note),
});

const SIZE_CHART_KESTRINE_en: readonly SizeChartGroup[] = [
  {
    name: 'TOPS',
    categories: [
      TOPS_EN,
      {
        title: 'TOPS 00 - 14',
        columns: ['NUMERIC SIZE', 'BUST', 'NATURAL WAIST'],
        items: sizeRows(EVEN_SIZES, EVEN_WAISTS, BUST, WAIST),
      },
      DOUBLE_TOPS_EN,
    ],
  },
  {
    name: 'DRESSES',
    categories: [
      DRESSES_EN,
      {
        title: 'DRESSES 00 - 14',
        columns: ['NUMERIC SIZE', 'BUST', 'NATURAL WAIST', 'LOW HIP'],
        items: sizeRows(EVEN_SIZES, EVEN_WAISTS, BUST, WAIST, HIP),
      },
    ],
  },
  {
    name: 'BOTTOMS',
    categories: [
      BOTTOMS_EN,
      {
        title: 'PANTS, SHORTS 00 - 14',
        columns: ['NUMERIC SIZE', 'NATURAL WAIST', 'LOW HIP'],
        items: sizeRows(EVEN_SIZES, EVEN_WAISTS, WAIST, HIP),
      },
    ],
  },
  {
    name: 'JEANS',
    categories: [
      {
        title: 'JEANS',
        columns: ['NUMERIC SIZE', 'NATURAL WAIST', 'LOW HIP'],
        items: sizeRows(DENIM_SIZES, DENIM_WAISTS, WAIST, HIP),
        notes: [WAIST_NOTE, HIP_NOTE],
      },
      {
        title: 'DENIM PULL ON PANTS, SHORTS, SKIRTS',
        columns: ['SIZE', 'NATURAL WAIST', 'LOW HIP'],
        items: sizeRows(LETTERS_EN, LETTER_WAISTS, WAIST, HIP),
      },
    ],
  },
  {
    name: 'SHOES',
    categories: [
      {
        title: 'SHOE SIZE CHART',
        columns: [],
        items: [['US SIZE', 'EU SIZE', 'IN', 'CM'], ...SHOE_ROWS],
        notes: tableNote('If your measurements are between 2 sizes, always move up to the larger size'),
      },
    ],
  },
  {
    name: 'ACCESSORIES',
    categories: [
      {
        title: 'BELTS',
        columns: ['BELT SIZE', 'PANT SIZE', 'DENIM SIZE', 'NATURAL WAIST'],
        items: kestrineBelts('XS-S', 'M-L'),
        notes: BELT_NOTE,
      },
      TIGHTS_EN,
      hatsEn('22" - 23"'),
    ],
  },
];

const SIZE_CHART_KESTRINE_fr: readonly SizeChartGroup[] = [
  {
    name: 'HAUTS',
    categories: [
      {
        title: 'HAUTS',
        columns: ['GRANDEUR', 'POITRINE', 'TAILLE NATURELLE', 'HANCHES'],
        items: sizeRows(LETTERS_FR, LETTER_WAISTS, BUST, WAIST, HIP),
        notes: [BUST_NOTE_KESTRINE_FR, WAIST_NOTE_KESTRINE_FR, HIP_NOTE_KESTRINE_FR],
      },
      {
        title: 'HAUTS 00-14',
        columns: ['GRANDEUR NUMÉRIQUE', 'POITRINE', 'TAILLE NATURELLE', 'HANCHES'],
        items: sizeRows(EVEN_SIZES, EVEN_WAISTS, BUST, WAIST, HIP),
      },
      {
        title: 'HAUTS',
        columns: ['GRANDEUR DOUBLE', 'POITRINE', 'TAILLE NATURELLE ', 'HANCHES'],
        items: sizeRows(DOUBLES_FR, DOUBLE_WAISTS, BUST, WAIST, HIP),
      },
    ],
  },
  {
    name: 'ROBES',
    categories: [
      {
        title: 'ROBES',
        columns: ['GRANDEUR', 'POITRINE', 'TAILLE NATURELLE', 'HANCHES'],
        items: sizeRows(LETTERS_FR, LETTER_WAISTS, BUST, WAIST, HIP),
        notes: [{ ...BUST_NOTE_KESTRINE_FR, category: 'POITRINE ' }, WAIST_NOTE_KESTRINE_FR, HIP_NOTE_KESTRINE_FR],
      },
      {
        title: 'ROBES 00-14',
        columns: ['GRANDEUR NUMÉRIQUE', 'POITRINE', 'TAILLE NATURELLE', 'HANCHES'],
        items: sizeRows(EVEN_SIZES, EVEN_WAISTS, BUST, WAIST, HIP),
      },
    ],
  },
  {
    name: 'BAS',
    categories: [
      {
        title: 'PANTALONS, SHORTS, JUPES ET LEGGINGS',
        columns: ['GRANDEUR', 'TAILLE NATURELLE', 'HANCHES'],
        items: sizeRows(LETTERS_FR, LETTER_WAISTS, WAIST, HIP),
        notes: [WAIST_NOTE_KESTRINE_FR, HIP_NOTE_KESTRINE_FR],
      },
      {
        title: 'PANTALONS, SHORTS 00-14',
        columns: ['GRANDEUR NUMÉRIQUE', 'TAILLE NATURELLE', 'HANCHES'],
        items: sizeRows(EVEN_SIZES, EVEN_WAISTS, WAIST, HIP),
      },
    ],
  },
  {
    name: 'JEANS',
    categories: [
      {
        title: 'JEANS',
        columns: ['GRANDEUR NUMÉRIQUE', 'TAILLE NATURELLE', 'HANCHES'],
        items: sizeRows(DENIM_SIZES, DENIM_WAISTS, WAIST, HIP),
        notes: [WAIST_NOTE_KESTRINE_FR, HIP_NOTE_KESTRINE_FR],
      },
      {
        title: 'PANTALONS, SHORTS ET JUPES EN DENIM',
        columns: ['GRANDEUR', 'TAILLE NATURELLE', 'HANCHES'],
        items: sizeRows(LETTERS_FR, LETTER_WAISTS, WAIST, HIP),
      },
    ],
  },
  {
    name: 'SOULIERS',
    categories: [
      {
        title: 'SOULIERS',
        columns: [],
        items: [['É.-U.', 'EU', 'POUCES', 'CM'], ...SHOE_ROWS],
        notes: tableNote('Si vos mesures se situent entre 2 grandeurs, choisissez toujours la grandeur supérieure.'),
      },
    ],
  },
  {
    name: 'ACCESSOIRES',
    categories: [
      {
        title: 'CEINTURES',
        columns: ['GRANDEUR DE CEINTURE', 'GRANDEUR DE PANTALON', 'GRANDEUR DE JEANS', 'TAILLE NATURELLE'],
        items: kestrineBelts('TP-P', 'M-G'),
        notes: tableNote(
          'Mesurez autour de votre taille, là où vous portez normalement vos pantalons. Gardez un doigt entre votre corps et le ruban à mesurer pour obtenir un ajustement précis.',
        ),
      },
      TIGHTS_FR,
      hatsFr('Mesurez autour de votre tête, là où un chapeau vous irait confortablement.'),
    ],
  },
];

const SIZE_CHART_TOVRIN_en: readonly SizeChartGroup[] = [
  {
    name: 'TOPS',
    categories: [TOPS_EN, DOUBLE_TOPS_EN],
  },
  {
    name: 'DRESSES',
    categories: [DRESSES_EN],
  },
  {
    name: 'BOTTOMS',
    categories: [
      BOTTOMS_EN,
      {
        title: 'PANTS, SHORTS',
        columns: ['NUMERIC SIZE', 'NATURAL WAIST', 'LOW HIP'],
        items: sizeRows(ODD_SIZES, DENIM_WAISTS, WAIST, HIP),
      },
    ],
  },
  {
    name: 'JEANS',
    categories: [
      {
        title: 'JEANS',
        columns: ['SIZE', 'NATURAL WAIST', 'LOW HIP'],
        items: sizeRows(ODD_SIZES, DENIM_WAISTS, WAIST, HIP),
        notes: [WAIST_NOTE, HIP_NOTE],
      },
    ],
  },
  {
    name: 'SWIM',
    categories: [
      {
        title: 'SWIM',
        columns: ['SIZE', 'BUST', 'UNDER BUST', 'NATURAL WAIST', 'LOW HIP'],
        items: sizeRows(LETTERS_EN, LETTER_WAISTS, BUST, UNDER_BUST, WAIST, HIP),
        notes: [BUST_NOTE, WAIST_NOTE, HIP_NOTE],
      },
    ],
  },
  {
    name: 'ACCESSORIES',
    categories: [
      {
        title: 'BELTS',
        columns: ['BELT SIZE', 'DENIM SIZE', 'NATURAL WAIST'],
        items: tovrinBelts('S', 'M', 'L'),
        notes: BELT_NOTE,
      },
      TIGHTS_EN,
      hatsEn('22" to 23"'),
    ],
  },
];

const SIZE_CHART_TOVRIN_fr: readonly SizeChartGroup[] = [
  {
    name: 'HAUTS',
    categories: [
      {
        title: 'HAUTS',
        columns: ['GRANDEUR', 'POITRINE', 'TAILLE NATURELLE'],
        items: sizeRows(LETTERS_FR, LETTER_WAISTS, BUST, WAIST),
        notes: [BUST_NOTE_TOVRIN_FR, WAIST_NOTE_TOVRIN_FR],
      },
      {
        title: 'HAUTS',
        columns: ['GRANDEUR DOUBLE', 'POITRINE', 'TAILLE NATURELLE'],
        items: sizeRows(DOUBLES_FR, DOUBLE_WAISTS, BUST, WAIST),
      },
    ],
  },
  {
    name: 'ROBES',
    categories: [
      {
        title: 'ROBES',
        columns: ['GRANDEUR', 'POITRINE', 'TAILLE NATURELLE', 'BAS DES HANCHES'],
        items: sizeRows(LETTERS_FR, LETTER_WAISTS, BUST, WAIST, HIP),
        notes: [BUST_NOTE_TOVRIN_FR, WAIST_NOTE_TOVRIN_FR, HIP_NOTE_TOVRIN_FR],
      },
    ],
  },
  {
    name: 'BAS',
    categories: [
      {
        title: 'PANTALONS, SHORTS, JUPES ET LEGGINGS',
        columns: ['GRANDEUR', 'TAILLE NATURELLE', 'BAS DES HANCHES'],
        items: sizeRows(LETTERS_FR, LETTER_WAISTS, WAIST, HIP),
        notes: [WAIST_NOTE_TOVRIN_FR, HIP_NOTE_TOVRIN_FR],
      },
      {
        title: 'PANTALONS, SHORTS',
        columns: ['GRANDEUR NUMÉRIQUE', 'TAILLE NATURELLE', 'BAS DES HANCHES'],
        items: sizeRows(ODD_SIZES, DENIM_WAISTS, WAIST, HIP),
      },
    ],
  },
  {
    name: 'JEANS',
    categories: [
      {
        title: 'JEANS',
        columns: ['GRANDEUR', 'TAILLE NATURELLE', 'BAS DES HANCHES'],
        items: sizeRows(ODD_SIZES, DENIM_WAISTS, WAIST, HIP),
        notes: [WAIST_NOTE_TOVRIN_FR, HIP_NOTE_TOVRIN_FR],
      },
    ],
  },
  {
    name: 'MAILLOTS',
    categories: [
      {
        title: 'MAILLOTS',
        columns: ['GRANDEUR', 'POITRINE', 'SOUS LA POITRINE', 'TAILLE NATURELLE', 'BAS DES HANCHES'],
        items: sizeRows(LETTERS_FR, LETTER_WAISTS, BUST, UNDER_BUST, WAIST, HIP),
        notes: [BUST_NOTE_TOVRIN_FR, WAIST_NOTE_TOVRIN_FR, HIP_NOTE_TOVRIN_FR],
      },
    ],
  },
  {
    name: 'ACCESSOIRES',
    categories: [
      {
        title: 'CEINTURES',
        columns: ['GRANDEUR DE CEINTURE', 'GRANDEUR DE JEANS', 'TAILLE NATURELLE'],
        items: tovrinBelts('P', 'M', 'G'),
        notes: tableNote(
          'Mesure autour de ta taille, là où tu portes normalement tes pantalons. Garde un doigt entre ton corps et le ruban à mesurer pour obtenir un ajustement précis.',
        ),
      },
      TIGHTS_FR,
      hatsFr("Mesure autour de ta tête, là où un chapeau t'irait confortablement."),
    ],
  },
];

/** Size charts for `SizeChartScreen`. The product page has its own tables. */
export const SIZE_CHARTS = {
  SIZE_CHART_KESTRINE_en,
  SIZE_CHART_KESTRINE_fr,
  SIZE_CHART_TOVRIN_en,
  SIZE_CHART_TOVRIN_fr,
} as const;
