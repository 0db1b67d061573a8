import { NAV } from '@/constants/navigation';
import { popUp } from '@/core/components/motion/popUp';
import { useAppDispatch } from '@/store';
import { fetchProductAvailability, submitRequestNotification } from '@/store/PDP';

import { NOTICE_MS } from './notices';
import { openSignIn, type ProductPageNavigation, usePageGetter } from './pageGetter';
import type { ProductNotices } from './useProductNotices';

interface NotifyMeProps {
  navigation: ProductPageNavigation;
  page: number;
  notices: ProductNotices;
  resetUIVariables: () => void;
}

/** Returns a function that requests an e-mail for when the chosen size is back in stock. */
export function useNotifyMe({ navigation, page, notices, resetUIVariables }: NotifyMeProps): () => Promise<void> {
  const dispatch = useAppDispatch();
  const read = usePageGetter(page);

  const notifyMePressed = async () => {
    const { own, product, isMember } = read();
    if (!own?.selectedSkuId) return;
    resetUIVariables();
    if (!isMember) {
      return openSignIn(navigation, { key: NAV.TABS.LANDING_SIGN_IN, isNotifyMe: true, notifyMe: notices.restock });
    }
    const answer = await dispatch(submitRequestNotification(own.selectedSkuId));
    if (!answer) {
      // The request may have failed because the size is back in stock: reload the stock.
      if (product) void dispatch(fetchProductAvailability({ product, loader: false, isUncached: true }));
      return;
    }
    popUp(notices.restock, NOTICE_MS.other);
    notices.CTAClicked(NOTICE_MS.other);
  };

  return notifyMePressed;
}
