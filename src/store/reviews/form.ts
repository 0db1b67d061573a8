import { type ActionReducerMapBuilder, createAction, createAsyncThunk } from '@reduxjs/toolkit';

import { analyticsReviewActionsRelatedEvents, INFORMATION_EVENT } from '@/analytics/customEvents';
import { localStorage } from '@/config/localStorage';
import { StorageKeys } from '@/config/storageKeys';
import { MODALS, STACKS } from '@/constants/navigation';
import type { Product } from '@/domain/product';
import type { ReviewFormField } from '@/domain/review';
import { mergedTranslator } from '@/localisation';
import { NavigationService } from '@/routing/NavigationService';
import { underActivityIndicator } from '@/services/http/activityIndicator';
import { logged, succeeds } from '@/services/logged';
import { ProductService } from '@/services/product/ProductService';
import {
  getFormFields,
  postReview,
  type ReviewFormDefinition,
  type SubmissionResponse,
  uploadPhoto,
} from '@/services/reviews/submission';

import type { AppDispatch, AppThunk, RootState, ThunkTypes } from '..';
import { handleResponses, hasPendingRequest } from '../requests';
import { addToast, ToastReset } from '../toasts';
import type { ReviewsState } from './slice';

const SCOPE = 'BazaarvoiceActions';
const { WRITE_REVIEW, SUBMIT_REVIEW } = INFORMATION_EVENT.FROM_PRODUCT;

/** A refusal whose message can be shown to customers. */
class Refused extends Error {}

/**
 * Runs a request of the review form. Removes older toasts first. On failure, shows the reason of a refusal or a general
 * error, and rethrows.
 */
async function orRefusal<Result>(
  dispatch: AppDispatch,
  operation: string,
  failure: string,
  work: () => Promise<Result>,
): Promise<Result> {
  dispatch(ToastReset());
  try {
    return await underActivityIndicator(() => logged(`${SCOPE}.${operation}`, failure, work));
  } catch (error) {
    const text = error instanceof Refused ? error.message : mergedTranslator.t('global.error.errorMessage');
    dispatch(addToast(SCOPE, text, error));
    throw error;
  }
}

/** What the customer has entered into a review form that is not sent yet. Contains only the changed fields. */
interface ReviewDraft {
  values: Record<string, unknown>;
  photos: ReviewsState['uploadedImages'];
}

/** Loads the definition of the form, and the customer's draft for this product. */
export const getFormField = createAsyncThunk<
  ReviewFormDefinition & { draftKey: string; draft: ReviewDraft | null },
  string,
  ThunkTypes
>('PDP/Reviews/getFormFields', (masterProductId, { getState }) =>
  logged(`${SCOPE}.fetchFormField`, 'Error fetching form field on the server', async () => {
    const draftKey = `${StorageKeys.ReviewDraft}${getState().userProfile.UID ?? 'NODELETE'}_${masterProductId}`;
    const definition = await getFormFields(masterProductId);
    return { ...definition, draftKey, draft: await localStorage.getItem<ReviewDraft>(draftKey) };
  }),
);

/** Stores the changed values and the photos of the form, so that the customer can continue later. */
export const saveReviewDraft =
  (values: ReviewDraft['values']): AppThunk<Promise<void>> =>
  async (_dispatch, getState) => {
    const { draft, uploadedImages: photos } = getState().reviews;
    if (!draft) return;
    const isEmpty = !Object.keys(values).length && !photos.some(Boolean);
    if (isEmpty) await localStorage.removeItem(draft.key);
    else await localStorage.setItem(draft.key, { values, photos } satisfies ReviewDraft);
  };

export const isFormLoading = ({ reviews }: RootState): boolean => hasPendingRequest(reviews, getFormField.typePrefix);

/** Shows an error and reloads the form. Call this when the customer submits a form that couldn't be loaded. */
export const retryReviewForm =
  (masterProductId: string): AppThunk =>
  (dispatch) => {
    const text = mergedTranslator.t('global.error.errorMessage');
    dispatch(addToast(SCOPE, text, 'The review form is missing'));
    void dispatch(getFormField(masterProductId));
  };

/** Opens the review form. Its fields load while the form is already on the screen. */
export const openReviewForm =
  (product: Product): AppThunk =>
  (dispatch) => {
    analyticsReviewActionsRelatedEvents(WRITE_REVIEW, product);
    void dispatch(getFormField(product.masterProductId));
    NavigationService.navigate(STACKS.MODALS_STACK, { screen: MODALS.SUBMIT_REVIEW });
  };

// --- Photos

/** Ids of the form fields that hold photo addresses, in the order of the photo slots. */
const photoFields = (fields: Record<string, ReviewFormField>) =>
  Object.keys(fields).filter((id) => id.includes('photourl_'));

/** Form values for the uploaded photos. */
export const photoValues = ({ fieldsOrdered, uploadedImages }: ReviewsState): Record<string, string> =>
  Object.fromEntries(
    photoFields(fieldsOrdered).flatMap((id, slot) => {
      const address = uploadedImages[slot];
      return address ? [[id, address]] : [];
    }),
  );

const photoKind = 'photo ';

/** Uploads a photo and stores its address in the slot. */
export const uploadImage = createAsyncThunk<string, { file: Blob; slot: number }, ThunkTypes>(
  'PDP/Reviews/uploadImage',
  ({ file }, { dispatch }) =>
    orRefusal(dispatch, 'uploadImage', 'Error uploading photo on the server', async () => {
      const answer = (await uploadPhoto(file)).file;
      const address = answer.Photo?.Sizes?.thumbnail?.Url;
      const message = answer.FormErrors?.FieldErrors?.photo?.Message;
      if (answer.HasErrors && message) throw new Refused(message);
      if (answer.HasErrors || !address) throw new Error('The response contains no address for the photo.');
      return address;
    }),
);

// --- Sending

/** Products reviewed on this device, by customer id and product id. */
type Reviewed = Record<string, Record<string, true>>;

const readReviewed = async () => (await localStorage.getItem<Reviewed>(StorageKeys.SubmittedReview)) ?? {};

async function rememberReview(author: string, productId: string): Promise<void> {
  const reviewed = await readReviewed();
  const record = { ...reviewed, [author]: { ...reviewed[author], [productId]: true } };
  await localStorage.setItem(StorageKeys.SubmittedReview, record);
}

/** Whether the customer has already reviewed the product, on any device. For guests, only this device is checked. */
export const checkDuplicateReview = createAsyncThunk<boolean, string, ThunkTypes>(
  'PDP/Reviews/checkDuplicateReview',
  async (productId, { getState }) => {
    const { UID } = getState().userProfile;
    return UID ? ProductService.getDuplicationReview(productId, UID) : !!(await readReviewed()).Guest?.[productId];
  },
);

/** Creates the error for a refused review, with a message such as "Nickname: is taken". */
function faultOf({ formErrors }: SubmissionResponse, fields: Record<string, ReviewFormField>): Error {
  const [fault] = Object.entries(formErrors ?? {});
  if (!fault) return new Error('The review was refused without a reason.');
  const [id, { Message = mergedTranslator.t('global.toasts.messages.VALIDATION_ERROR') }] = fault;
  return new Refused(`${fields[id]?.Label || id}: ${Message}`);
}

const SUBMISSION = 'PDP/Reviews/submitReview';

/** The review service has the review, so the form must not be stored as a draft any more. Contains the draft's key. */
const draftSent = createAction<string>('PDP/Reviews/draftSent');

/** Whether requests of this kind belong to the review form. */
export const isFormRequest = (kind: string): boolean =>
  kind === getFormField.typePrefix || kind === SUBMISSION || kind.startsWith(photoKind);

/** Whether the review form is loading, uploading a photo or being submitted. */
export const isFormBusy = ({ reviews }: RootState): boolean => Object.keys(reviews.requests).some(isFormRequest);

/** Submits a review. Each customer can review a product once; guests once per device. */
export const submitReview = createAsyncThunk<void, { product: Product; values: object }, ThunkTypes>(
  SUBMISSION,
  ({ product, values }, { dispatch, getState }) =>
    orRefusal(dispatch, 'submitReview', 'Error submitting review on the server', async () => {
      const { userProfile, reviews } = getState();
      const { fieldsOrdered, draft } = reviews;
      const author = userProfile.UID ?? 'Guest';
      const duplicate = () => new Refused(mergedTranslator.t('PDP.reviews.submitForm.errors.duplicate'));
      if ((await readReviewed())[author]?.[product.id]) throw duplicate();

      const answer = await postReview(product.id, values, userProfile.UID ?? null);
      const isRefused = answer.hasErrors && !answer.isDuplicateSubmission;
      if (isRefused) throw faultOf(answer, fieldsOrdered);
      // Ignore storage errors on the device: the review service already has the review.
      const remember = async () => {
        if (draft) {
          dispatch(draftSent(draft.key));
          await localStorage.removeItem(draft.key);
        }
        await rememberReview(author, product.id);
      };
      await succeeds(
        logged(`${SCOPE}.submitReview`, 'The submitted review could not be stored on the device', remember),
      );
      if (answer.isDuplicateSubmission) throw duplicate();
      analyticsReviewActionsRelatedEvents(SUBMIT_REVIEW, product);
    }),
  { condition: (_, { getState }) => !hasPendingRequest(getState().reviews, SUBMISSION) },
);

/** Adds the reducer cases of the review form. */
export function handleFormResponses(builder: ActionReducerMapBuilder<ReviewsState>): void {
  handleResponses(builder, getFormField, {
    status: 'status',
    // Hide the old form at once: the response resets all fields, so the customer would lose what they type meanwhile.
    // `formRound` also remounts a form that another page covers. That form then loads its own fields when the customer
    // returns, even if this request fails.
    started: (state) => {
      Object.assign(state, { formFieldsOrdered: [], fieldsOrdered: {}, uploadedImages: [], draft: null });
      state.formRound += 1;
    },
    answered: (state, { payload: { formFields, fields, draftKey, draft } }) => {
      state.formFieldsOrdered = formFields;
      state.fieldsOrdered = fields;
      state.formRound += 1;
      state.uploadedImages = photoFields(fields).map((_, slot) => draft?.photos[slot] ?? false);
      state.draft = { key: draftKey, values: draft?.values };
      // Ignore other pending requests: they belong to the previous form.
      for (const kind of Object.keys(state.requests)) if (isFormRequest(kind)) delete state.requests[kind];
    },
  });
  handleResponses(builder, uploadImage, {
    kind: ({ slot }) => photoKind + slot,
    status: 'status',
    answered: (state, { payload, meta }) => {
      state.uploadedImages[meta.arg.slot] = payload;
    },
  });
  handleResponses(builder, submitReview, {
    status: 'status',
    answered: (state) => {
      state.uploadedImages = [];
    },
  });
  builder.addCase(draftSent, (state, { payload }) => {
    if (state.draft?.key === payload) state.draft = null;
  });
}
