import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { QAVButtonWithIcon } from '@/core/components/buttons/QAVButtonWithIcon';
import { BottomSheetModal } from '@/core/components/overlays/BottomSheetModal';
import { textStyles } from '@/core/components/text/textStyles';
import { DeleteMenuIcon, WishlistIcon } from '@/core/shared/menuIcons';
import { countryTranslator } from '@/localisation';

interface DeleteItemModalProps {
  isVisible: boolean;
  onRequestClose: () => void;
  onRequestDelete: () => void;
  onRequestMoveToWishlist: () => void;
}

/** Asks whether to remove a product from the bag or to move it to the wishlist. */
export function DeleteItemModal({
  isVisible,
  onRequestClose,
  onRequestDelete,
  onRequestMoveToWishlist,
}: DeleteItemModalProps) {
  const thenClose = (act: () => void) => () => {
    act();
    onRequestClose();
  };
  return (
    <BottomSheetModal isVisible={isVisible} onRequestClose={onRequestClose} shouldRenderDrawerHandle>
      <Text style={styles.question} role="heading">
        {countryTranslator.t('checkout.cartItem.questionForRemove')}
      </Text>
      <View style={styles.buttons}>
        <QAVButtonWithIcon
          variant="outline"
          label={countryTranslator.t('checkout.cartItem.wishlist').toUpperCase()}
          icon={{ component: <WishlistIcon color={COLORS.BLACK} /> }}
          iconContainerStyle={styles.icon}
          containerStyle={styles.button}
          labelStyle={styles.label}
          numberOfLines={2}
          onPress={thenClose(onRequestMoveToWishlist)}
          testID="button-move-to-wishlist-cart"
        />
        <QAVButtonWithIcon
          label={countryTranslator.t('checkout.cartItem.remove').toUpperCase()}
          icon={{ component: <DeleteMenuIcon /> }}
          iconContainerStyle={styles.icon}
          containerStyle={styles.button}
          labelStyle={styles.label}
          numberOfLines={2}
          onPress={thenClose(onRequestDelete)}
          testID="button-remove-cart"
        />
      </View>
    </BottomSheetModal>
  );
}

const styles = StyleSheet.create({
  question: { ...textStyles.subheading, ...textStyles.lead, marginTop: 8, color: COLORS.BLACK, textAlign: 'center' },
  buttons: { flexDirection: 'row', gap: DEVICE_WIDTH * 0.03, marginBottom: 24 },
  button: { alignSelf: 'stretch', width: DEVICE_WIDTH * 0.43, paddingHorizontal: 4 },
  icon: { marginRight: 4 },
  label: { flexShrink: 1 },
});
