import type { StackNavigationProp } from '@react-navigation/stack';

import { NAV, TAB } from '@/constants/navigation';
import { openOutside } from '@/core/shared/openOutside';
import type { RouteParams } from '@/routing/routeParams';
import { LogService } from '@/runtime/LogService';
import type { AppDispatch } from '@/store';
import { PanelActionType } from '@/store/home';
import { fetchProduct } from '@/store/PDP';
import { resetPLP } from '@/store/PLP';
import { updateCategoryId } from '@/store/shop/subCategories';
import { setTopCategoryId } from '@/store/shop/topCategories';

const { KEYS, STACKS, TABS } = NAV;

export type HomeNavigation = StackNavigationProp<RouteParams>;

/** Screens that editors can link to, by their names in the content backend. */
const INTERNAL_VIEWS: Partial<Record<string, (navigation: HomeNavigation) => void>> = {
  [KEYS.GIFTCARD]: (navigation) => navigation.navigate(KEYS.GIFTCARD),
  [KEYS.STORE_FINDER]: (navigation) => navigation.navigate(STACKS.STORE_LOCATOR_STACK, { screen: KEYS.STORE_FINDER }),
  [KEYS.LOYALTY]: (navigation) => navigation.navigate(TABS.LOYALTY_STACK, { screen: KEYS.LOYALTY_ACCOUNT }),
};

/** Handles a press on a panel. `view` is the panel's name in the log. */
export function onPanelPress(
  actionType: string | undefined,
  target: string,
  name: string | undefined,
  navigation: HomeNavigation,
  dispatch: AppDispatch,
  view: string,
): void {
  const reportUnsupported = () => LogService.warn(`CMS Sent unsupported ${view} action target`, target);

  switch (actionType?.toLowerCase()) {
    case PanelActionType.CATEGORY:
      dispatch(resetPLP());
      dispatch(setTopCategoryId({ topCategoryId: target, topCategoryName: name }));
      dispatch(updateCategoryId({ categoryId: target, categoryName: name ?? '', tab: TAB.HOME }));
      navigation.navigate(KEYS.CATEGORY, { tab: TAB.HOME });
      return;
    case PanelActionType.PRODUCT:
      void dispatch(
        fetchProduct({
          productId: target,
          storeInPocket: true,
          navigation,
          navParams: { tab: TAB.HOME },
        }),
      );
      return;
    case PanelActionType.INTERNAL_VIEW: {
      const open = Object.hasOwn(INTERNAL_VIEWS, target) ? INTERNAL_VIEWS[target] : undefined;
      if (open) open(navigation);
      else reportUnsupported();
      return;
    }
    case PanelActionType.EXTERNAL_VIEW:
      void openOutside(target).then((isOpen) => {
        if (!isOpen) LogService.warn(`${view}.actionEventHandler()`, `can't open URI: ${target}`);
      });
      return;
    default:
      reportUnsupported();
  }
}
