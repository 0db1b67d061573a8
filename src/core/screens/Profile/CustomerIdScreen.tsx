import type { StackScreenProps } from '@react-navigation/stack';
import { ScrollView, StyleSheet, Text } from 'react-native';

import { isTovrin } from '@/config/brand';
import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { LayoutScreen } from '@/core/components/layout/LayoutScreen';
import { useRemoveBottomMenu } from '@/core/components/layout/useRemoveBottomMenu';
import { AppImage } from '@/core/components/pictures/AppImage';
import { Barcode } from '@/core/components/pictures/Barcode';
import { BARCODE_WAITING_IMAGE } from '@/core/components/pictures/brandPictures';
import { textStyles } from '@/core/components/text/textStyles';
import { countryTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppSelector } from '@/store';
import { selectMemberBarcode } from '@/store/profile/personalInfo';

const LENGTH = DEVICE_HEIGHT * 0.52;
const THICKNESS = DEVICE_HEIGHT * 0.24;

/** Shows the member number as a barcode for the till, so that purchases in stores earn rewards. */
export function CustomerIdScreen({ navigation }: StackScreenProps<RouteParams, 'CustomerIDScreen'>) {
  useRemoveBottomMenu()(navigation);
  const number = useAppSelector(selectMemberBarcode);
  return (
    <LayoutScreen>
      <LayoutScreen.Header>{countryTranslator.t('profile.customerID.customerID')}</LayoutScreen.Header>
      <LayoutScreen.Body>
        <ScrollView contentContainerStyle={styles.content} bounces={false}>
          {number ? <BarcodeComponent number={number} /> : <EmptyComponent />}
        </ScrollView>
      </LayoutScreen.Body>
    </LayoutScreen>
  );
}

const BarcodeComponent = ({ number }: { number: string }) => (
  <>
    <Text style={styles.caption}>{countryTranslator.t('profile.customerID.scan')}</Text>
    <Barcode value={number} width={LENGTH} height={THICKNESS} isTurned />
  </>
);

/** Shown while the member number is missing. Customers outside the loyalty programme have none. */
const EmptyComponent = () => (
  <>
    <AppImage
      source={BARCODE_WAITING_IMAGE()}
      style={isTovrin() ? styles.tovrinPicture : styles.kestrinePicture}
      contentFit={isTovrin() ? 'contain' : 'cover'}
    />
    <Text style={styles.waiting}>{countryTranslator.t('profile.customerID.gettingCustomerID')}</Text>
  </>
);

const styles = StyleSheet.create({
  content: { flexGrow: 1, alignItems: 'center', gap: 24, paddingHorizontal: 16, paddingBottom: 32 },
  caption: { ...textStyles.small, alignSelf: 'stretch', color: COLORS.BLACK },
  kestrinePicture: { width: DEVICE_WIDTH * 0.8, height: DEVICE_WIDTH * 0.5 },
  tovrinPicture: { width: DEVICE_WIDTH * 0.5, height: DEVICE_HEIGHT * 0.5 },
  waiting: { ...textStyles.lead, color: COLORS.BLACK, textAlign: 'center' },
});
