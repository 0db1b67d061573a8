import { createSlice } from '@reduxjs/toolkit';

import { REVIEW_SORT_PARAMS, REVIEW_SORT_TYPES } from '@/constants/reviews';
import type {
  Review,
  ReviewDirection,
  ReviewFormEntry,
  ReviewFormField,
  ReviewGallery,
  ReviewOrder,
} from '@/domain/review';

import { customerLeft } from '../customerLeft';
import type { WithRequests } from '../requests';
import { STATUS, type Status } from '../status';
import { handleFormResponses, isFormRequest } from './form';
import { handleReadingResponses } from './reading';
import { handleVoteResponses, type Votes } from './votes';

/** The reviews of the current product page, and the review form, which can belong to another product. */
export interface ReviewsState extends WithRequests {
  /** The product whose reviews are listed; null until the first response. */
  listedFor: string | null;
  /** The first matching reviews, in the service's order. */
  reviews: Review[];
  /** Number of matching reviews; null until the first response. */
  totalSearchResults: number | null;
  /**
   * Whether the listed reviews are the result of a search or filter. A failed search doesn't change this value, since
   * the old list is still shown.
   */
  isListSearched: boolean;
  /** Number of reviews that the last `fetchReviews` requested. Used again when the sort order changes. */
  amountOfReviewsToFetch: number | null;
  sort: { value: ReviewOrder; param: ReviewDirection };
  search: { keyword: string; searchApplied: boolean };
  /** Star ratings to show. An empty list shows all. */
  filter: { filters: number[]; filterApplied: boolean };
  photoGallery: ReviewGallery & { productId: string | null };
  /** Votes of this device, read from its storage. */
  votes: Votes;
  /** The form's fields as the service defines them: as an ordered list, and by field id. */
  formFieldsOrdered: ReviewFormEntry[];
  fieldsOrdered: Record<string, ReviewFormField>;
  /**
   * Increases when the form's fields are requested, and when they have loaded. The form then starts again with its
   * default values and the draft.
   */
  formRound: number;
  /** Address of the photo in each slot of the form, or false if the slot is empty. */
  uploadedImages: (string | false)[];
  /**
   * Storage key of the customer's draft for this form, and the draft's values when the form was loaded. Null after the
   * review was sent, and after a sign-out: the open form must not be stored for the next customer.
   */
  draft: { key: string; values?: Record<string, unknown> } | null;
  /** Status of the latest operation. `loadVotes` and `checkDuplicateReview` don't change it. */
  status: Status;
}

const initialState: ReviewsState = {
  requests: {},
  listedFor: null,
  reviews: [],
  totalSearchResults: null,
  isListSearched: false,
  amountOfReviewsToFetch: null,
  sort: { value: REVIEW_SORT_TYPES.MOST_RECENT, param: REVIEW_SORT_PARAMS.DESCENDANT },
  search: { keyword: '', searchApplied: false },
  filter: { filters: [], filterApplied: false },
  photoGallery: { productId: null, photos: [], reviews: {} },
  votes: {},
  formFieldsOrdered: [],
  fieldsOrdered: {},
  formRound: 0,
  uploadedImages: [],
  draft: null,
  status: STATUS.DEFAULT,
};

/**
 * Resets everything but the votes and the review form. The customer may be writing a review while a push message opens
 * another product or the session expires.
 */
const withoutReviews = ({
  requests,
  votes,
  formFieldsOrdered,
  fieldsOrdered,
  formRound,
  uploadedImages,
  draft,
}: ReviewsState): ReviewsState => ({
  ...initialState,
  requests: Object.fromEntries(Object.entries(requests).filter(([kind]) => isFormRequest(kind))),
  votes,
  formFieldsOrdered,
  fieldsOrdered,
  formRound,
  uploadedImages,
  draft,
});

const ReviewSlice = createSlice({
  name: 'reviews',
  initialState,
  reducers: {
    /** Clears the reviews, sort order and keyword for the next product. Keeps the form. */
    resetFilters: withoutReviews,
    removeImagesUrl(state, { payload: slot }: { payload: number }) {
      state.uploadedImages[slot] = false;
    },
  },
  extraReducers: (builder) => {
    builder.addCase(customerLeft, (state) => ({
      ...withoutReviews(state),
      requests: {},
      votes: {},
      uploadedImages: state.uploadedImages.map(() => false as const),
      draft: null,
    }));
    handleReadingResponses(builder);
    handleVoteResponses(builder);
    handleFormResponses(builder);
  },
});

export const { resetFilters, removeImagesUrl } = ReviewSlice.actions;

export const reviewsReducer = ReviewSlice.reducer;
