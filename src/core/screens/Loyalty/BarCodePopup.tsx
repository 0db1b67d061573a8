import { Text } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { BottomSheetModal } from '@/core/components/overlays/BottomSheetModal';
import { Barcode } from '@/core/components/pictures/Barcode';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';
import { useAppSelector } from '@/store';
import { selectMemberBarcode } from '@/store/profile/personalInfo';

interface BarCodePopupProps {
  visible: boolean;
  onRequestClose: () => void;
}

/** Shows the member number as a barcode for the scanner at a till. */
export function BarCodePopup({ visible, onRequestClose }: BarCodePopupProps) {
  const memberNumber = useAppSelector(selectMemberBarcode);
  return (
    <BottomSheetModal isVisible={visible} onRequestClose={onRequestClose} shouldRenderCloseButton>
      <Text role="heading" style={styles.title}>
        {mergedTranslator.t('profile.loyalty.barCodePopup.title')}
      </Text>
      <Text style={styles.text}>{mergedTranslator.t('profile.loyalty.barCodePopup.mainText')}</Text>
      {memberNumber ? (
        <Barcode value={memberNumber} width={DEVICE_WIDTH * 0.88} height={130} style={styles.code} />
      ) : null}
    </BottomSheetModal>
  );
}

const styles = BrandStyleSheet.create({
  title: {
    ...textStyles.heading,
    color: COLORS.BRAND_PRIMARY_BLACK,
    textAlign: 'center',
    tovrin: { textTransform: 'uppercase' },
  },
  text: { ...textStyles.body, color: COLORS.BRAND_PRIMARY_BLACK, textAlign: 'center' },
  code: { marginBottom: DEVICE_HEIGHT * 0.05 },
});
