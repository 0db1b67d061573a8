import { mergedTranslator } from '@/localisation';
import { logged } from '@/services/logged';
import { ProductService, type RestockRequest } from '@/services/product/ProductService';

import type { AppDispatch, AppThunk } from '..';
import { withErrorToast } from '../requests';
import { ToastReset } from '../toasts';

/** Runs a request for a restock e-mail. If the request fails, logs the error and shows a toast. */
export const submitting = <Result>(dispatch: AppDispatch, work: () => Promise<Result>): Promise<Result> =>
  withErrorToast(dispatch, 'ProductActions', 'submitRequest', () =>
    logged('ProductActions.submitRequest', 'Error with submitting Notify Me request to the server', work),
  );

/** Requests a restock e-mail. Also rejects if the gateway answers with status 200 but refuses the request. */
export async function sendRestockRequest(request: RestockRequest): Promise<{ success: boolean }> {
  const { data } = await ProductService.postNotifyRequest(request);
  if (!data.success) throw new Error('The gateway refused the restock e-mail for this size');
  return data;
}

/**
 * Requests the restock e-mail of a size for the current customer. Resolves with the response, or undefined on failure.
 */
export const submitRequestNotification =
  (selectedSkuId: string): AppThunk<Promise<{ success: boolean } | undefined>> =>
  async (dispatch, getState) => {
    const { email: userEmail = '', firstName } = getState().userProfile.personalInfo ?? {};
    // The e-mail's greeting uses this name.
    const name = firstName?.trim() || mergedTranslator.t('profile.loyalty.beautiful');
    // Remove the error toast of an earlier attempt, which would otherwise cover the confirmation.
    dispatch(ToastReset());
    return submitting(dispatch, () => sendRestockRequest({ userEmail, selectedSkuId, firstName: name })).catch(
      () => undefined,
    );
  };
