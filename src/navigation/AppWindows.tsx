import { FeatureFlags } from '@/config/featureFlags';
import { ConfirmEmailModal } from '@/core/screens/Authentication/ConfirmEmailModal';
import { FeedBackModal } from '@/core/screens/Feedback/FeedBackModal';
import { CartToasts } from '@/core/shared/CartToasts';
import { FeatureFlag } from '@/core/shared/FeatureFlag';
import { MakeWishlistPublicModal } from '@/core/shared/MakeWishlistPublicModal';
import { WishlistUpdateItemModal } from '@/core/shared/WishlistUpdateItemModal/WishlistUpdateItemModal';
import { ChatWindow } from '@/platform/liveAgent/ChatWindow';

/** Dialogs, sheets and the chat, which can appear over every screen, and messages about the bag and the wishlist. */
export const AppWindows = () => (
  <>
    <CartToasts />
    <WishlistUpdateItemModal />
    <MakeWishlistPublicModal />
    <ConfirmEmailModal />
    <FeatureFlag flag={FeatureFlags.AppReviews} on={<FeedBackModal />} />
    <ChatWindow />
  </>
);
