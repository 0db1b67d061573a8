import { seededRandom } from '../pictures/geometry';
import { reviewPicture } from './pictureAddresses';
import {
  CARRIED,
  ENDINGS,
  FITS,
  GARMENTS,
  HEIGHTS,
  MATERIAL_WORDS,
  NAMES,
  OPENINGS,
  type Pair,
  STORIES,
  TITLES,
  type Tone,
  USES,
  WEIGHTS,
} from './reviewTexts';
import type { Language, Style, Text } from './types';

export type Review = {
  id: string;
  rating: number;
  title: Text;
  text: Text;
  nickname: string;
  /** Date and time in ISO 8601 format. */
  submitted: string;
  locale: 'en_CA' | 'en_US' | 'fr_CA';
  isVerified: boolean;
  /** Paths of generated photos, or full addresses of uploaded photos. */
  photos: string[];
  height?: string;
  weight?: string;
  size?: string;
  /** From 1 (small) to 5 (large). */
  fit?: number;
  /** From 1 (poor) to 5 (excellent). */
  quality?: number;
};

const DAY = 24 * 3600 * 1000;
const LATEST = Date.UTC(2026, 11, 6, 18);
const STARS = [5, 5, 5, 5, 5, 5, 4, 4, 4, 4, 3, 3, 2, 1];

/** Returns the number of reviews: at least 90 for best sellers. Other styles have up to 60, and some have none. */
function countOf({ id, kind, colours }: Style): number {
  if (kind === 'giftcard') return 0;
  const random = seededRandom(`${id} reviews`);
  const luck = random();
  if (colours.some(({ isBestseller }) => isBestseller))
    return luck < 0.12 ? 500 + Math.floor(random() * 80) : 90 + Math.floor(luck * 200);
  return luck < 0.12 ? 0 : Math.floor(random() ** 2 * 60) + 1;
}

function writeReview(style: Style, index: number, lean: number): Review {
  const id = `${style.id}-${index + 1}`;
  const random = seededRandom(`${id} review`);
  const pick = <One>(list: readonly One[]): One => list[Math.floor(random() * list.length)]!;

  const rating = pick(STARS);
  const tone: Tone = rating > 3 ? 'glad' : rating === 3 ? 'torn' : 'cross';
  const isWorn = style.kind !== 'bag' && style.kind !== 'scarf';
  const fit = isWorn ? Math.min(Math.max(Math.round(3 + lean + (random() - 0.5) * 2.6), 1), 5) : undefined;
  const colour = pick(style.colours);
  const { size } = pick(colour.variants);

  const [good, bad] = MATERIAL_WORDS[style.material];
  const sentences: Pair[] = [pick(OPENINGS[tone])];
  if (fit && random() < 0.75) sentences.push(pick(FITS[fit]!));
  if (random() < 0.55) sentences.push(tone === 'glad' ? good : bad);
  if (tone === 'glad' && random() < 0.5) sentences.push(pick(isWorn ? USES : CARRIED));
  if (tone === 'glad' && random() < 0.09) sentences.push(pick(STORIES));
  if (random() < 0.4) sentences.push(pick(ENDINGS[tone]));

  const say = (words: readonly Pair[]): Text => {
    const inLanguage = (at: 0 | 1) =>
      words
        .map((pair) => pair[at])
        .join(' ')
        .replaceAll('{a}', GARMENTS[style.kind][at])
        .replaceAll('{size}', size);
    return { en: inLanguage(0), fr: inLanguage(1) };
  };
  const isTalkative = random() < 0.6;
  const photoCount = random() < 0.16 ? pick([1, 1, 1, 2, 2, 3]) : 0;
  return {
    id,
    rating,
    title: say([pick(TITLES[tone])]),
    text: say(sentences),
    nickname: pick(NAMES),
    submitted: '',
    locale: pick(['en_CA', 'en_CA', 'en_CA', 'en_CA', 'en_US', 'fr_CA', 'fr_CA'] as const),
    isVerified: random() < 0.7,
    photos: Array.from({ length: photoCount }, (_, photo) => reviewPicture(colour.id, `${id}-${photo + 1}`)),
    height: isWorn && isTalkative ? pick(HEIGHTS) : undefined,
    weight: isWorn && isTalkative && random() < 0.6 ? pick(WEIGHTS) : undefined,
    size: isWorn ? size : undefined,
    fit,
    quality: random() < 0.8 ? Math.min(Math.max(rating + Math.floor(random() * 3) - 1, 1), 5) : undefined,
  };
}

/** Reviews of each style, newest first. They are generated at the first request for the style. */
export function createReviews() {
  const known = new Map<string, Review[]>();

  function of(style: Style): Review[] {
    let reviews = known.get(style.id);
    if (!reviews) {
      const random = seededRandom(`${style.id} dates`);
      const lean = random() * 1.2 - 0.6;
      const count = countOf(style);
      let submitted = LATEST - random() * 9 * DAY;
      reviews = Array.from({ length: count }, (_, index) => {
        const review = writeReview(style, index, lean);
        submitted -= 60_000 + random() * (900 / count) * DAY;
        return { ...review, submitted: new Date(submitted).toISOString() };
      });
      known.set(style.id, reviews);
    }
    return reviews;
  }

  return {
    of,

    /** Publishes a review that was submitted in the app. */
    add(style: Style, review: Omit<Review, 'id' | 'submitted'>): Review {
      const reviews = of(style);
      const added = { ...review, id: `${style.id}-${reviews.length + 1}`, submitted: new Date().toISOString() };
      reviews.unshift(added);
      return added;
    },

    /** Translates the title or text of a review. Returns undefined for any other text. */
    translate(text: string, target: Language): string | undefined {
      for (const { title, text: body } of [...known.values()].flat()) {
        const found = [title, body].find(({ en, fr }) => en === text || fr === text);
        if (found) return found[target];
      }
      return undefined;
    },
  };
}

const average = (figures: readonly number[]) =>
  figures.length ? Math.round((figures.reduce((sum, figure) => sum + figure, 0) / figures.length) * 10) / 10 : 0;

export const summaryOf = (reviews: readonly Review[]) => ({
  averageRating: average(reviews.map(({ rating }) => rating)),
  averageFit: average(reviews.flatMap(({ fit }) => fit ?? [])),
  reviewCount: reviews.length,
  minReviewCount: 5,
  graphPercentage: [5, 4, 3, 2, 1].map((stars) =>
    reviews.length ? Math.round((reviews.filter(({ rating }) => rating === stars).length / reviews.length) * 100) : 0,
  ),
});
