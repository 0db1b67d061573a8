/** Sort orders of a product's reviews. */
export const REVIEW_SORT_TYPES = {
  MOST_RECENT: 'mostRecent',
  HIGHEST_TO_LOWEST: 'highestToLowest',
  LOWEST_TO_HIGHEST: 'lowestToHighest',
} as const;

/** Sort directions. */
export const REVIEW_SORT_PARAMS = { DESCENDANT: 'desc', ASCENDANT: 'asc' } as const;

/** Types of feedback on a review. `POSITIVE` is the vote that is sent with `HELPFULNESS`. */
export const BAZAAR_VOICE_FEEDBACK = {
  INAPPROPRIATE: 'inappropriate',
  HELPFULNESS: 'helpfulness',
  POSITIVE: 'Positive',
} as const;

/** Types of entries in the review form, as defined by the review service. */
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
