import { ModalScreenAvailability } from '@/constants/wishlist';
import { Sheet } from '@/core/components/overlays/Sheet';
import { useCloseWhenLeft } from '@/core/components/overlays/useCloseWhenLeft';
import { useAppDispatch, useAppSelector } from '@/store';
import { STATUS } from '@/store/status';
import { handleEditWishlistItemModal } from '@/store/wishlist';

import { WishlistCarouselModal } from './WishlistCarouselModal';
import { WishlistScreenModal } from './WishlistScreenModal';

/**
 * The windows in which a wishlist item gets its size on the way to the bag. Mounted once for the whole app and opened
 * through the store: from the wishlist as a card that asks for the size alone, from the bag as a sheet.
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
