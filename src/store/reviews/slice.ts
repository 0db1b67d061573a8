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
import { isFormRequest, takeFormAnswers } from './form';
import { takeReadingAnswers } from './reading';
import { takeVoteAnswers, type Votes } from './votes';

/** The reviews of the product page on top, and the form for another one. */
export interface ReviewsState extends WithRequests {
  /** The product whose reviews are listed; null until there is an answer. */
  listedFor: string | null;
  /** The first ones of all that match, in the service's order. */
  reviews: Review[];
  /** How many match; null until the service has said so. */
  totalSearchResults: number | null;
  /** Whether a keyword or ratings chose them: after a failed search the list is still the former one. */
  isListSearched: boolean;
  /** Page size of the last `fetchReviews`: a new order keeps it. */
  amountOfReviewsToFetch: number | null;
  sort: { value: ReviewOrder; param: ReviewDirection };
  search: { keyword: string; searchApplied: boolean };
  /** Numbers of stars to which the list is limited; none stands for all. */
  filter: { filters: number[]; filterApplied: boolean };
  photoGallery: ReviewGallery & { productId: string | null };
  /** Read from the device. */
  votes: Votes;
  /** The form as the service defines it: in drawing order, and by the ids of its fields. */
  formFieldsOrdered: ReviewFormEntry[];
  fieldsOrdered: Record<string, ReviewFormField>;
  /** Counts the definitions that came: with each one the form starts over. */
  formRound: number;
  /** A photo's address for each slot of the form, false while it is empty. */
  uploadedImages: (string | false)[];
  /** Of the latest operation, whichever it was. */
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
  status: STATUS.DEFAULT,
};

/** The form may be open, half written, when a push message leads to another product or a session runs out. */
const withoutReviews = ({
  requests,
  formFieldsOrdered,
  fieldsOrdered,
  formRound,
  uploadedImages,
}: ReviewsState): ReviewsState => ({
  ...initialState,
  requests: Object.fromEntries(Object.entries(requests).filter(([kind]) => isFormRequest(kind))),
  formFieldsOrdered,
  fieldsOrdered,
  formRound,
  uploadedImages,
});

const ReviewSlice = createSlice({
  name: 'reviews',
  initialState,
  reducers: {
    /** Forgets the reviews, and with them order and keyword, for the next product. */
    resetFilters: withoutReviews,
    removeImagesUrl(state, { payload: slot }: { payload: number }) {
      state.uploadedImages[slot] = false;
    },
  },
  extraReducers: (builder) => {
    builder.addCase(customerLeft, (state) => ({
      ...withoutReviews(state),
      requests: {},
      uploadedImages: state.uploadedImages.map(() => false as const),
    }));
    takeReadingAnswers(builder);
    takeVoteAnswers(builder);
    takeFormAnswers(builder);
  },
});

export const { resetFilters, removeImagesUrl } = ReviewSlice.actions;
export const reviewsReducer = ReviewSlice.reducer;
