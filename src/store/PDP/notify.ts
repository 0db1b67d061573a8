import { mergedTranslator } from '@/localisation';
import { logged } from '@/services/logged';
import { ProductService, type RestockRequest } from '@/services/product/ProductService';

import type { AppDispatch, AppThunk } from '..';
import { orToast } from '../requests';
import { ToastReset } from '../toasts';

/** Runs the request for a restock e-mail. The customer and the log are told when it fails. */
export const submitting = <Result>(dispatch: AppDispatch, work: () => Promise<Result>): Promise<Result> =>
  orToast(dispatch, 'ProductActions', 'submitRequest', () =>
    logged('ProductActions.submitRequest', 'Error with submitting Notify Me request to the server', work),
  );

/** The gateway reports its own refusals in a good answer: the size may be back by now. */
export async function askForNotice(request: RestockRequest): Promise<{ success: boolean }> {
  const { data } = await ProductService.postNotifyRequest(request);
  if (!data.success) throw new Error('The shop gives no notice of this size');
  return data;
}

/** Subscribes the customer to the restock e-mail of a size. Resolves with the response, or nothing on failure. */
export const submitRequestNotification =
  (selectedSkuId: string): AppThunk<Promise<{ success: boolean } | undefined>> =>
  async (dispatch, getState) => {
    const { email: userEmail = '', firstName } = getState().userProfile.personalInfo ?? {};
    // The e-mail greets the customer by it.
    const name = firstName?.trim() || mergedTranslator.t('profile.loyalty.beautiful');
    // What an earlier try was told would stay over the promise to write.
    dispatch(ToastReset());
    return submitting(dispatch, () => askForNotice({ userEmail, selectedSkuId, firstName: name })).catch(
      () => undefined,
    );
  };
