import { StyleSheet, Text } from 'react-native';

import { COLORS } from '@/constants/colors';
import { QAVButtonWithIcon } from '@/core/components/buttons/QAVButtonWithIcon';
import { Sheet, SheetPage } from '@/core/components/overlays/Sheet';
import { useCloseWhenLeft } from '@/core/components/overlays/useCloseWhenLeft';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';
import { succeeds } from '@/services/logged';
import { useAppDispatch, useAppSelector } from '@/store';
import { withErrorToast } from '@/store/requests';
import { ToastReset } from '@/store/toasts';
import { openModal, openSharePopup, updateWishlistProperty } from '@/store/wishlist';

/** Longer than this modal takes to close. The phone's share sheet can't open while the modal is visible. */
const CLOSING_MS = 500;

/** Asks the customer to make the wishlist public, and then opens the share sheet. Mounted once for the whole app. */
export function MakeWishlistPublicModal() {
  const dispatch = useAppDispatch();
  const isVisible = useAppSelector(({ wishlist }) => wishlist.isVisible);
  const close = () => dispatch(openModal(false));
  useCloseWhenLeft(isVisible, close);
  const publish = async () => {
    close();
    // Remove the error of an earlier attempt.
    dispatch(ToastReset());
    const isClosed = new Promise<void>((resolve) => setTimeout(resolve, CLOSING_MS));
    const open = () => dispatch(updateWishlistProperty(true)).unwrap();
    if (!(await succeeds(withErrorToast(dispatch, 'Wishlist', 'share', open)))) return;
    await isClosed;
    dispatch(openSharePopup(true));
  };
  return (
    <Sheet isCard onClose={close} testID="wishlist-public-window">
      {isVisible && (
        <SheetPage
          footer={
            <QAVButtonWithIcon
              label={mergedTranslator.t('wishlist.publicModal.button')}
              onPress={() => void publish()}
              containerStyle={styles.button}
              testID="button-make-wishlist-public"
            />
          }
        >
          <Text style={styles.text} role="heading">
            {mergedTranslator.t('wishlist.publicModal.description')}
          </Text>
        </SheetPage>
      )}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  text: { ...textStyles.lead, color: COLORS.BLACK, textAlign: 'center' },
  button: { width: '100%' },
});
