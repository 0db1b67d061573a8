import { LogService } from '@/runtime/LogService';
import { ProductService } from '@/services/product/ProductService';

import type { AppThunk } from '..';
import { addToastI18n } from '../toasts';

/** Subscribes the customer to the restock e-mail of a size. Resolves with the response, or nothing on failure. */
export const submitRequestNotification =
  (selectedSkuId: string): AppThunk<Promise<{ success?: boolean } | undefined>> =>
  async (dispatch, getState) => {
    const { email: userEmail = '', firstName } = getState().userProfile.personalInfo ?? {};
    try {
      return (await ProductService.postNotifyRequest({ userEmail, selectedSkuId, firstName: firstName?.trim() })).data;
    } catch (error) {
      LogService.error('ProductActions.submitRequest', 'Error with submitting Notify Me request to the server', error);
      dispatch(addToastI18n('ProductActions', 'submitRequest', error));
      return undefined;
    }
  };
