import { isTovrin } from '@/config/brand';
import { mergedTranslator } from '@/localisation';
import { isFrench } from '@/localisation/locale';
import type { TextKey } from '@/localisation/texts';

export interface SizeChartSection {
  title: string;
  /** Headings that span several columns, with the number of columns. */
  additionalColumns?: readonly (readonly [label: string, columns: number])[];
  /** If missing, each row starts with its own label. */
  columns?: readonly string[];
  items: readonly (readonly string[])[];
  notes?: readonly { measure?: string; text: string }[];
  subNotes?: string;
}

export interface SizeChartPage {
  /**
   * The categories that the chart applies to, separated by commas. The shop uses these English names in every language.
   */
  category: string;
  heading?: string;
  tables: readonly SizeChartSection[];
}

type Names<Group extends string> =
  Extract<TextKey, `sizeChart.${Group}.${string}`> extends `${string}.${string}.${infer Name}` ? Name : never;
const title = (name: Names<'titles'>) => mergedTranslator.t(`sizeChart.titles.${name}`);
const column = (name: Names<'columns'>) => mergedTranslator.t(`sizeChart.columns.${name}`);
const note = (name: Names<'notes'>) => mergedTranslator.t(`sizeChart.notes.${name}`);

// --- Body measurements in inches. All are calculated from the natural waist, so that the tables match.

type Waist = readonly [from: number, to?: number];

/** Inches to add to the natural waist. */
const MEASURES = { bust: 7.5, underBust: 2.5, waist: 0, hips: 10 } as const;
type Measure = keyof typeof MEASURES;

const LETTERS = {
  XXS: [22, 23.5],
  XS: [24, 25.5],
  S: [26, 27.5],
  M: [28, 30],
  L: [30.5, 33],
  XL: [33.5, 36],
  XXL: [36.5, 39.5],
} as const satisfies Record<string, Waist>;
type Letter = keyof typeof LETTERS;

/** Kestrine cuts its smallest sizes wider. */
const KESTRINE_LETTERS: Record<Letter, Waist> = { ...LETTERS, XXS: [23.5, 24.5], XS: [25, 25.5] };

const WAISTS = [23, 24, 25, 26, 27, 28, 29.5, 31, 33, 35, 37, 39] as const;
const EVEN_SIZES = ['00', '0', '2', '4', '6', '8', '10', '12', '14', '16'];
const ODD_SIZES = ['00', '0', '1', '3', '5', '7', '9', '11', '13', '15', '17', '19'];
const DENIM_SIZES = ['23', '24', '25', '26', '27', '28', '29', '30', '31', '32', '33'];
/** Waists of the even sizes. The smallest waist exists only in odd sizes and denim. */
const EVEN_WAISTS = WAISTS.slice(1);

const FRENCH_LETTERS: Partial<Record<string, string>> = {
  XXS: 'TTP',
  XS: 'TP',
  S: 'P',
  L: 'G',
  XL: 'TG',
  XXL: 'TTG',
};

/** Translates the letters in a size such as "XS/S". */
const sizeName = (size: string): string =>
  isFrench() ? size.replace(/[A-Z]+/g, (letter) => FRENCH_LETTERS[letter] ?? letter) : size;

const inches = ([from, to]: Waist, added: number): string =>
  `${[from, to]
    .filter((end) => end !== undefined)
    .map((end) => String(end + added).replace('.', ','))
    .join('-')}"`;

/** Returns a row for each size: its name, then the requested measures. */
const measured = (sizes: readonly (readonly [name: string, waist: Waist])[], measures: readonly Measure[]) =>
  sizes.map(([name, waist]) => [sizeName(name), ...measures.map((measure) => inches(waist, MEASURES[measure]))]);

const headed = (first: Names<'columns'>, measures: readonly Measure[]) => [first, ...measures].map(column);

const howTo = (measures: readonly Measure[]) =>
  measures.map((measure) => ({ measure: column(measure), text: note(measure) }));

const letterWaists = (): Record<Letter, Waist> => (isTovrin() ? LETTERS : KESTRINE_LETTERS);
const letters = (to: Letter): [Letter, Waist][] => {
  const all = Object.entries(letterWaists()) as [Letter, Waist][];
  return all.slice(0, all.findIndex(([letter]) => letter === to) + 1);
};
const numbers = (): [string, Waist][] =>
  isTovrin()
    ? ODD_SIZES.map((size, index) => [size, [WAISTS[index] ?? 0]])
    : EVEN_SIZES.map((size, index) => [size, [EVEN_WAISTS[index] ?? 0]]);
const doubles = (): [string, Waist][] => {
  const { XS, S, M, L } = letterWaists();
  return [
    ['XS/S', [XS[0], S[1]]],
    ['M/L', [M[0], L[1]]],
  ];
};

// --- The tables

const TOP: readonly Measure[] = ['bust', 'waist', 'hips'];
const BOTTOM: readonly Measure[] = ['waist', 'hips'];

const byLetter = (
  name: string,
  measures: readonly Measure[],
  to: Letter,
  notes?: readonly Measure[],
): SizeChartSection => ({
  title: name,
  columns: headed('size', measures),
  items: measured(letters(to), measures),
  notes: notes && howTo(notes),
});
const byNumber = (name: string, measures: readonly Measure[]): SizeChartSection => ({
  title: name,
  columns: headed('numericSize', measures),
  items: measured(numbers(), measures),
});
const byDoubleSize = (name: string): SizeChartSection => ({
  title: name,
  columns: headed('doubleSize', TOP),
  items: measured(doubles(), TOP),
});

function accessories(): SizeChartSection[] {
  const belts = isTovrin()
    ? ODD_SIZES.map((size, index) => [index < 5 ? 'S' : index < 7 ? 'M' : 'L', size, size, WAISTS[index] ?? 0] as const)
    : EVEN_SIZES.map(
        (size, index) =>
          [index < 4 ? 'XS-S' : 'M-L', size, DENIM_SIZES[index + 1] ?? '', EVEN_WAISTS[index] ?? 0] as const,
      );
  const heights = (from: string, to: string) => mergedTranslator.t('sizeChart.cells.heightRange', { from, to });
  const around = (size: string) => mergedTranslator.t('sizeChart.cells.circumference', { size });
  return [
    {
      title: title('belts'),
      columns: (['beltSize', 'pantSize', 'denimSize', 'waist'] as const).map(column),
      items: belts.map(([belt, pants, denim, waist]) => [sizeName(belt), pants, denim, inches([waist], 0)]),
      notes: [{ text: note('belts') }],
    },
    {
      title: title('tights'),
      columns: (['size', 'height', 'weight'] as const).map(column),
      items: [
        [sizeName('S/M'), heights('5\'1"', '5\'7"'), '95-145 LBS'],
        [sizeName('M/L'), heights('5\'7"', '6\'0"'), '145-175 LBS'],
      ],
    },
    {
      title: title('hats'),
      columns: (['sizeRange', 'headSize'] as const).map(column),
      items: [
        [sizeName('S/M'), around('22"')],
        [sizeName('M/L'), around('23"')],
        [
          isFrench() ? 'T/U' : 'O/S',
          around(mergedTranslator.t('sizeChart.cells.headRange', { from: '22"', to: '23"' })),
        ],
      ],
      notes: [{ text: note('hats') }],
    },
  ];
}

/** A men's size has the measures of the next larger women's size. */
function unisex(): SizeChartSection[] {
  const women = letters('XXL');
  const nextWaists = [...women.slice(1).map(([, waist]) => waist), [40, 43] as const];
  const men = women.map(([letter], index): [string, Waist] => [letter, nextWaists[index] ?? [0]]);
  const label = (name: Names<'cells'>) => mergedTranslator.t(`sizeChart.cells.${name}`);
  return [
    byLetter(title('unisexWomen'), TOP, 'XXL'),
    { title: title('unisexMen'), columns: headed('size', TOP), items: measured(men, TOP) },
    {
      title: title('conversion'),
      items: [
        [label('men'), ...['XS', 'S', 'M', 'L'].map(sizeName)],
        [label('unisex'), ...['XS', 'S', 'M', 'L'].map(sizeName)],
        [label('women'), ...['S', 'M', 'L', 'XL'].map(sizeName)],
      ],
    },
  ];
}

const CUPS = [
  ['A', 'XS', 'XS', 'XS', 'S'],
  ['B', 'XS', 'S', 'S', 'M'],
  ['C', 'S', 'S', 'S', 'M'],
  ['D', 'S', 'M', 'M', 'L'],
  ['DD', 'M', 'M', 'L', 'L'],
  ['DDD/E', 'M', 'L', 'L/XL', 'XL'],
];

function wavelin(): SizeChartSection[] {
  const { XXS, XS, S, M, L, XL } = KESTRINE_LETTERS;
  const bottoms: [string, string, Waist][] = [
    ['XS', '00-0', [XXS[0], XS[1]]],
    ['S', '2-4', S],
    ['M', '6-8', M],
    ['L', '10-12', L],
    ['XL', '14', XL],
  ];
  return [
    {
      title: title('wavelinTops'),
      additionalColumns: [
        [column('cup'), 1],
        [column('band'), 4],
      ],
      columns: [column('size'), '30', '32', '34', '36'],
      items: CUPS.map(([cup = '', ...sizes]) => [cup, ...sizes.map(sizeName)]),
    },
    {
      title: title('wavelinBottoms'),
      columns: (['size', 'pantSize', 'naturalWaist', 'hips'] as const).map(column),
      items: bottoms.map(([size, pants, waist]) => [
        sizeName(size),
        pants,
        ...BOTTOM.map((measure) => inches(waist, MEASURES[measure])),
      ]),
      notes: [
        ...howTo(['bust', 'underBust']),
        { measure: column('naturalWaist'), text: note('waist') },
        ...howTo(['hips']),
      ],
      subNotes: note('approximate'),
    },
  ];
}

/** Most sizes have two rows, for the lower and the upper half of their range. */
const SWIMWEAR: readonly (readonly [Letter, Waist])[] = [
  ['XXS', [23.5, 24]],
  ['XXS', [24.5]],
  ['XS', [25]],
  ['XS', [25.5]],
  ['S', LETTERS.S],
  ['M', [28, 29]],
  ['M', [29.5, 30]],
  ['L', [30.5, 31.5]],
  ['L', [32, 33]],
  ['XL', [33.5, 34.5]],
  ['XL', [35, 36]],
  ['XXL', LETTERS.XXL],
];
const SWIM: readonly Measure[] = ['bust', 'underBust', 'waist', 'hips'];

function kestrinePages(): SizeChartPage[] {
  const inNumbers = (name: Names<'titles'>) => `${title(name)} 00-16`;
  return [
    {
      category: 'Tops',
      tables: [
        byLetter(title('tops'), TOP, isFrench() ? 'XXL' : 'XL', isFrench() ? TOP : ['bust', 'waist']),
        byNumber(inNumbers('tops'), TOP),
      ],
    },
    { category: 'Dresses', tables: [byLetter(title('dresses'), TOP, 'XL', TOP), byNumber(inNumbers('dresses'), TOP)] },
    {
      category: 'Jeans',
      tables: [
        {
          title: title('jeans'),
          columns: headed('numericSize', BOTTOM),
          items: measured(
            DENIM_SIZES.map((size, index) => [size, [WAISTS[index] ?? 0]]),
            BOTTOM,
          ),
          notes: howTo(BOTTOM),
        },
        byLetter(title('denim'), BOTTOM, 'XL'),
        ...(isFrench() ? [] : [byNumber(inNumbers('pants'), BOTTOM)]),
      ],
    },
    {
      category: 'Pants, Shorts, Skirts, Leggings',
      tables: [byLetter(title('bottoms'), BOTTOM, 'XL', BOTTOM), byNumber(title('pantsAndShorts'), BOTTOM)],
    },
    {
      category: 'Shoes',
      tables: [
        {
          title: title('shoes'),
          columns: (['shoeUS', 'shoeEU', 'inches', 'centimetres'] as const).map(column),
          items: [
            ['6.5', '37', '9.3', '23.4'],
            ['7.5', '38', '9.6', '24.3'],
            ['8.5', '39', '9.8', '25.1'],
          ],
          notes: [{ text: note('shoes') }],
        },
      ],
    },
    { category: 'Accessories', tables: accessories() },
    { category: 'Unisex', tables: unisex() },
    { category: 'Wavelin', heading: title('wavelin'), tables: wavelin() },
    {
      category: 'Swimwear',
      tables: [
        {
          title: title('swimwear'),
          columns: headed('size', SWIM),
          items: measured(SWIMWEAR, SWIM),
          notes: [
            { measure: note('howToMeasure'), text: note('howToMeasureText') },
            ...howTo(SWIM),
            { text: note('swimwear') },
          ],
        },
      ],
    },
  ];
}

function tovrinPages(): SizeChartPage[] {
  const inNumbers = (name: Names<'titles'>) => `${title(name)} 00-19`;
  return [
    {
      category: 'Tops',
      tables: [
        byLetter(title('tops'), TOP, 'XXL', ['bust', 'waist']),
        byNumber(inNumbers('tops'), TOP),
        byDoubleSize(title('tops')),
      ],
    },
    {
      category: 'Dresses',
      tables: [
        byLetter(title('dresses'), TOP, 'XXL', TOP),
        byNumber(inNumbers('dresses'), TOP),
        byDoubleSize(title('dresses')),
      ],
    },
    { category: 'Jeans', tables: [{ ...byNumber(title('jeans'), BOTTOM), notes: howTo(BOTTOM) }] },
    {
      category: 'Pants, Shorts, Skirts, Leggings',
      tables: [byLetter(title('bottoms'), BOTTOM, 'XXL', BOTTOM), byNumber(title('pantsAndShorts'), BOTTOM)],
    },
    { category: 'Swim', tables: [byLetter(title('swimwear'), SWIM, 'XXL', TOP)] },
    { category: 'Accessories', tables: accessories() },
    { category: 'Unisex', tables: unisex() },
  ];
}

/** Returns all size charts of the brand in the customer's language. */
export const getSizeCharts = (): SizeChartPage[] => (isTovrin() ? tovrinPages() : kestrinePages());
