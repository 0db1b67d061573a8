import { ModalScreenAvailability } from '@/constants/wishlist';
import { Sheet } from '@/core/components/overlays/Sheet';
import { useCloseWhenLeft } from '@/core/components/overlays/useCloseWhenLeft';
import { useAppDispatch, useAppSelector } from '@/store';
import { STATUS } from '@/store/status';
import { handleEditWishlistItemModal } from '@/store/wishlist';

import { WishlistCarouselModal } from './WishlistCarouselModal';
import { WishlistScreenModal } from './WishlistScreenModal';

/**
 * Lets the customer choose a size when a wishlist item is moved to the bag. On the wishlist, this modal shows a picture
 * and the sizes. In the bag, it shows a small product page, which also offers other colours. Mounted once for the whole
 * app and opened through the Redux store.
 */
export function WishlistUpdateItemModal() {
  const dispatch = useAppDispatch();
  const { visible, sourceScreen } = useAppSelector(({ wishlist }) => wishlist.editWishlistItemModal);
  const item = useAppSelector(({ wishlist }) => wishlist.itemSelected);
  const isFromBag = sourceScreen === ModalScreenAvailability.CART;
  const handleClosePopup = () => dispatch(handleEditWishlistItemModal({ status: STATUS.DEFAULT, flag: false }));
  useCloseWhenLeft(visible, handleClosePopup);
  const Content = isFromBag ? WishlistCarouselModal : WishlistScreenModal;
  return (
    <Sheet isCard={!isFromBag} onClose={handleClosePopup} testID="wishlist-item-window">
      {visible && item && <Content key={item.id} item={item} handleClosePopup={handleClosePopup} />}
    </Sheet>
  );
}
