export {
  checkDuplicateReview,
  isFormLoading,
  loadReviewForm,
  openReviewForm,
  photoValues,
  retryReviewForm,
  submitReview,
  uploadReviewPhoto,
} from './form';
export { addReviewPhoto } from './photos';
export {
  applyRatingFilter,
  applySearch,
  applySortFilter,
  fetchPhotoGallery,
  fetchReviews,
  type Translation,
  translateReview,
} from './reading';
export { removeImagesUrl, resetFilters } from './slice';
export { loadVotes, voteOnReview } from './votes';
