import { type ActionReducerMapBuilder, createAction, createAsyncThunk } from '@reduxjs/toolkit';

import { analyticsReviewRelatedEvent, analyticsReviewSortEvent, INFORMATION_EVENT } from '@/analytics/customEvents';
import { BAZAARVOICE_DEFAULT_LIMIT } from '@/constants/app';
import type { Review, ReviewGallery, ReviewOrder } from '@/domain/review';
import { getLanguage } from '@/localisation/locale';
import { logged } from '@/services/logged';
import { ProductService } from '@/services/product/ProductService';
import { bvGetProductPhotoGallery, directionOf, type ReviewsResponse } from '@/services/reviews/reviews';

import type { AppDispatch, RootState, ThunkTypes } from '..';
import { handleResponses, hasPendingRequest, isNewestRequest, withErrorToast } from '../requests';
import { ToastRemoveScopes } from '../toasts';
import type { ReviewsState } from './slice';

interface Call {
  getState: () => RootState;
  dispatch: AppDispatch;
  requestId: string;
}

const { TRANSLATE_REVIEW, SORT_REVIEW } = INFORMATION_EVENT.FROM_PRODUCT;

const SCOPE = 'BazaarvoiceActions';

/** Log messages by toast key. */
const FAILURES = {
  fetchMoreReviews: 'Error fetching more reviews on the server',
  applySort: 'Error applying sorting filter on the server',
  handleSearchPress: 'Error applying search on the server',
  applyFilterForRating: 'Error applying raiting filter on the server',
  fetchGalleryPhotos: 'Error fetching gallery photos',
  getReviewTranslation: 'Error translating review on the server',
} as const;
type Failure = keyof typeof FAILURES;

/** Removes error messages about reviews that could not be loaded. Keeps those of the review form. */
export const removeReviewMessages = () => ToastRemoveScopes(Object.keys(FAILURES).map((key) => `${SCOPE}.${key}`));

const ask = <Answer>(key: Failure, { getState, dispatch, requestId }: Call, work: () => Promise<Answer>) =>
  withErrorToast(
    dispatch,
    SCOPE,
    key,
    () => logged(`${SCOPE}.${key}`, FAILURES[key], work),
    () => isNewestRequest(getState().reviews, requestId),
  );

// Sort order, keyword and ratings for the next request. They are kept if that request fails, although the page still
// shows the old list.
export const setSortingVariables = createAction<ReviewsState['sort']>('PDP/Reviews/setSortingVariables');
export const setKeyword = createAction<ReviewsState['search']>('PDP/Reviews/setKeyword');
export const setRatingFilters = createAction<ReviewsState['filter']>('PDP/Reviews/setRatingFilters');

const orderBy = (value: ReviewOrder) => setSortingVariables({ value, param: directionOf(value) });
const searchFor = (keyword: string) => setKeyword({ keyword, searchApplied: !!keyword });

/** Loads the first reviews with the current sort order, keyword and ratings. */
const listReviews = (productId: string, limit: number, toast: Failure, call: Call): Promise<ReviewsResponse> =>
  ask(toast, call, () => {
    const { sort, search, filter } = call.getState().reviews;
    return ProductService.getRating({
      productId,
      limit,
      keyword: search.keyword,
      order: sort.value,
      direction: sort.param,
      ratings: filter.filters,
    });
  });

/**
 * Sort order and keyword of a review page. Each page keeps its own copy, since the slice is reset when another page
 * opens.
 */
export interface ReviewChoice {
  keyword: string;
  order: ReviewOrder;
}

/** Loads reviews. Without `choice`, keeps the current sort order and keyword. */
export const fetchReviews = createAsyncThunk<
  ReviewsResponse,
  { productId: string; amountOfReviewsToFetch: number; choice?: ReviewChoice },
  ThunkTypes
>('PDP/Reviews/fetchReviews', ({ productId, amountOfReviewsToFetch, choice }, call) => {
  if (choice) {
    call.dispatch(searchFor(choice.keyword));
    call.dispatch(orderBy(choice.order));
  }
  return listReviews(productId, amountOfReviewsToFetch, 'fetchMoreReviews', call);
});

/** Changes the sort order. Loads as many reviews as the last `fetchReviews`, even if a search shortened the list. */
export const applySortFilter = createAsyncThunk<ReviewsResponse, { productId: string; value: ReviewOrder }, ThunkTypes>(
  'PDP/Reviews/applySortFilter',
  async ({ productId, value }, call) => {
    call.dispatch(orderBy(value));
    const limit = Math.max(call.getState().reviews.amountOfReviewsToFetch ?? 0, BAZAARVOICE_DEFAULT_LIMIT);
    const answer = await listReviews(productId, limit, 'applySort', call);
    analyticsReviewSortEvent(SORT_REVIEW, value);
    return answer;
  },
);

/** Searches the reviews. An empty keyword ends the search. */
export const applySearch = createAsyncThunk<ReviewsResponse, { productId: string; keyword: string }, ThunkTypes>(
  'PDP/Reviews/applySearch',
  ({ productId, keyword }, call) => {
    call.dispatch(searchFor(keyword));
    return listReviews(productId, BAZAARVOICE_DEFAULT_LIMIT, 'handleSearchPress', call);
  },
);

/** Adds a star rating to the filter, or removes it. */
export const applyRatingFilter = createAsyncThunk<
  ReviewsResponse,
  { productId: string; ratingApplied: number },
  ThunkTypes
>('PDP/Reviews/applyRatingFilter', ({ productId, ratingApplied }, call) => {
  const { filters: former } = call.getState().reviews.filter;
  const others = former.filter((rating) => rating !== ratingApplied);
  const filters = others.length < former.length ? others : [...former, ratingApplied];
  call.dispatch(setRatingFilters({ filters, filterApplied: filters.length > 0 }));
  return listReviews(productId, BAZAARVOICE_DEFAULT_LIMIT, 'applyFilterForRating', call);
});

export const fetchBvPhotoGallery = createAsyncThunk<ReviewGallery, { productId: string }, ThunkTypes>(
  'PDP/Reviews/fetchBvPhotoGallery',
  ({ productId }, call) => ask('fetchGalleryPhotos', call, () => bvGetProductPhotoGallery(productId)),
);

export type Translation = Pick<Review, 'isTranslated' | 'translatedReview' | 'translatedTitle'>;

interface TranslationRequest {
  productId: string;
  review: Review;
  /** True for a review in the photo gallery, which has its own copies of the reviews. */
  isGalleryModal?: boolean;
}

const translationOf = ({ review, isGalleryModal: isInGallery = false }: TranslationRequest) =>
  `translation ${review.id}${isInGallery ? ' in gallery' : ''}`;

/** Translates a review, or shows its original text again. */
export const translateReview = createAsyncThunk<Translation, TranslationRequest, ThunkTypes>(
  'PDP/Reviews/translateReview',
  async ({ productId, review }, call) => {
    const { isTranslated = false, reviewText = '', title = '' } = review;
    const [translatedReview, translatedTitle] = isTranslated
      ? [null, null]
      : await ask('getReviewTranslation', call, () =>
          Promise.all([
            ProductService.getReviewTranslation(reviewText, getLanguage()),
            ProductService.getReviewTranslation(title, getLanguage()),
          ]),
        );
    analyticsReviewRelatedEvent(TRANSLATE_REVIEW, productId);
    return { isTranslated: !isTranslated, translatedReview, translatedTitle };
  },
  { condition: (request, { getState }) => !hasPendingRequest(getState().reviews, translationOf(request)) },
);

export function handleReadingResponses(builder: ActionReducerMapBuilder<ReviewsState>): void {
  builder
    .addCase(setSortingVariables, (state, { payload }) => {
      state.sort = payload;
    })
    .addCase(setKeyword, (state, { payload }) => {
      state.search = payload;
    })
    .addCase(setRatingFilters, (state, { payload }) => {
      state.filter = payload;
    });

  // These requests all fill the same list, so only the response of the latest one may change it.
  const list = { kind: 'list', status: 'status' } as const;
  const answered = (
    state: ReviewsState,
    { payload, meta }: { payload: ReviewsResponse; meta: { arg: { productId: string } } },
  ) => {
    state.listedFor = meta.arg.productId;
    state.reviews = payload.reviews;
    state.totalSearchResults = payload.totalSearchResults;
    state.isListSearched = state.search.searchApplied || state.filter.filterApplied;
  };
  handleResponses(builder, fetchReviews, {
    ...list,
    // Store the number before the response arrives: a new sort order replaces this request.
    started: (state, { meta }) => {
      state.amountOfReviewsToFetch = meta.arg.amountOfReviewsToFetch;
    },
    answered,
  });
  handleResponses(builder, applySortFilter, { ...list, answered });
  handleResponses(builder, applySearch, { ...list, answered });
  handleResponses(builder, applyRatingFilter, { ...list, answered });
  handleResponses(builder, fetchBvPhotoGallery, {
    status: 'status',
    answered: (state, { payload, meta }) => {
      state.photoGallery = { ...payload, productId: meta.arg.productId };
    },
  });
  handleResponses(builder, translateReview, {
    kind: translationOf,
    status: 'status',
    answered: ({ photoGallery, reviews }, { payload, meta: { arg } }) => {
      const review = arg.isGalleryModal
        ? photoGallery.reviews[arg.review.id]
        : reviews.find(({ id }) => id === arg.review.id);
      if (review) Object.assign(review, payload);
    },
  });
}
