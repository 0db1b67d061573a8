import { StyleSheet, Text } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { QAVButtonWithIcon } from '@/core/components/buttons/QAVButtonWithIcon';
import { SheetPage } from '@/core/components/overlays/Sheet';
import { AppImage } from '@/core/components/pictures/AppImage';
import { textStyles } from '@/core/components/text/textStyles';
import type { WishlistItemRecord } from '@/domain/wishlist';
import { mergedTranslator } from '@/localisation';

import { SizeRows } from './SizeRows';
import { useItemChoice } from './useItemChoice';

interface WishlistScreenModalProps {
  item: WishlistItemRecord;
  handleClosePopup: () => void;
}

/** Lets the customer choose the size in which a wishlist item goes into the bag. */
export function WishlistScreenModal({ item, handleClosePopup }: WishlistScreenModalProps) {
  const choice = useItemChoice(item);
  const move = () => {
    choice.handleMoveItemToBag();
    handleClosePopup();
  };
  return (
    <SheetPage
      footer={
        choice.sku ? (
          <QAVButtonWithIcon
            label={mergedTranslator.t('wishlist.selectSizePopup.moveToBag').toUpperCase()}
            onPress={move}
            containerStyle={styles.button}
            testID="button-move-to-bag"
          />
        ) : (
          <QAVButtonWithIcon
            variant="outline"
            label={mergedTranslator.t('wishlist.selectSizePopup.cancel').toUpperCase()}
            onPress={handleClosePopup}
            containerStyle={styles.button}
          />
        )
      }
    >
      <Text style={styles.title} role="heading">
        {mergedTranslator.t('wishlist.selectSizePopup.title')}
      </Text>
      <AppImage source={item.imageUrl} contentFit="contain" style={styles.picture} />
      <Text style={styles.colour}>{item.colorDesc}</Text>
      <SizeRows isCentred choice={choice} />
    </SheetPage>
  );
}

const styles = StyleSheet.create({
  title: { ...textStyles.lead, color: COLORS.BLACK, textAlign: 'center' },
  picture: { alignSelf: 'center', width: DEVICE_WIDTH / 2, height: DEVICE_HEIGHT * 0.35, marginVertical: 16 },
  colour: { ...textStyles.body, marginBottom: 12, color: COLORS.SCORPION_GRAY, textAlign: 'center' },
  button: { width: '100%' },
});
