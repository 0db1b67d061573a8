import { logged } from '@/services/logged';
import { ProductService } from '@/services/product/ProductService';

import type { AppThunk } from '..';
import { orToast } from '../requests';

/** Subscribes the customer to the restock e-mail of a size. Resolves with the response, or nothing on failure. */
export const submitRequestNotification =
  (selectedSkuId: string): AppThunk<Promise<{ success?: boolean } | undefined>> =>
  async (dispatch, getState) => {
    const { email: userEmail = '', firstName } = getState().userProfile.personalInfo ?? {};
    const answer = await orToast(dispatch, 'ProductActions', 'submitRequest', () =>
      logged('ProductActions.submitRequest', 'Error with submitting Notify Me request to the server', () =>
        ProductService.postNotifyRequest({ userEmail, selectedSkuId, firstName: firstName?.trim() }),
      ),
    ).catch(() => undefined);
    return answer?.data;
  };
