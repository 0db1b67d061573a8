/** Orders of a product's reviews. */
export const REVIEW_SORT_TYPES = {
  MOST_RECENT: 'mostRecent',
  HIGHEST_TO_LOWEST: 'highestToLowest',
  LOWEST_TO_HIGHEST: 'lowestToHighest',
} as const;

/** Directions of an order. */
export const REVIEW_SORT_PARAMS = { DESCENDANT: 'desc', ASCENDANT: 'asc' } as const;

/** What customers can say about a review. `POSITIVE` goes with `HELPFULNESS`. */
export const BAZAAR_VOICE_FEEDBACK = {
  INAPPROPRIATE: 'inappropriate',
  HELPFULNESS: 'helpfulness',
  POSITIVE: 'Positive',
} as const;

/** Types of entries in the review form that the review service defines. */
export const FORM_FIELD_TYPE = {
  TEXT_FIELD: 'TextInput',
  TEXT_AREA: 'TextAreaInput',
  SELECT: 'SelectInput',
  TOOGLE_INPUT: 'BooleanInput',
  RATING: 'RatingInput',
  SLIDER: 'SliderInput',
  SECTION: 'Section',
  GROUP: 'Group',
  PHOTO: 'Photo',
} as const;
