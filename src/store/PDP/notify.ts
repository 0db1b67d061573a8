import { LogService } from '@/runtime/LogService';
import { ProductService, type RestockRequest } from '@/services/product/ProductService';

import type { AppThunk } from '..';
import { addToastI18n } from '../toasts';

/** Subscribes to the restock e-mail of a size. Resolves with the response, or nothing on failure. */
export const submitRequestNotification =
  (request: RestockRequest): AppThunk<Promise<{ success?: boolean } | undefined>> =>
  async (dispatch) => {
    try {
      return (await ProductService.postNotifyRequest(request)).data;
    } catch (error) {
      LogService.error('ProductActions.submitRequest', 'Error with submitting Notify Me request to the server', error);
      dispatch(addToastI18n('ProductActions', 'submitRequest', error));
      return undefined;
    }
  };
