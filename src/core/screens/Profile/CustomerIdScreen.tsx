import type { StackScreenProps } from '@react-navigation/stack';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT } from '@/constants/device';
import { SkeletonLoader } from '@/core/components/feedback/SkeletonLoader';
import { LayoutScreen } from '@/core/components/layout/LayoutScreen';
import { useRemoveBottomMenu } from '@/core/components/layout/useRemoveBottomMenu';
import { Barcode } from '@/core/components/pictures/Barcode';
import { textStyles } from '@/core/components/text/textStyles';
import { countryTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppSelector } from '@/store';
import { selectMemberBarcode } from '@/store/profile/personalInfo';

const LENGTH = DEVICE_HEIGHT * 0.52;
const THICKNESS = DEVICE_HEIGHT * 0.24;

/** The member number for the scanner of a till, so that what is bought there earns rewards. */
export function CustomerIdScreen({ navigation }: StackScreenProps<RouteParams, 'CustomerIDScreen'>) {
  useRemoveBottomMenu()(navigation);
  const number = useAppSelector(selectMemberBarcode);
  return (
    <LayoutScreen>
      <LayoutScreen.Header>{countryTranslator.t('profile.customerID.customerID')}</LayoutScreen.Header>
      <LayoutScreen.Body>
        <ScrollView contentContainerStyle={styles.content} bounces={false}>
          {number ? (
            <>
              <Text style={styles.caption}>{countryTranslator.t('profile.customerID.scan')}</Text>
              <Barcode value={number} width={LENGTH} height={THICKNESS} isTurned />
            </>
          ) : (
            <>
              <SkeletonLoader>
                <View style={styles.bars}>
                  {[4, 10, 4, 16, 6, 4, 12, 6, 4, 10, 4].map((height, index) => (
                    <View key={index} style={[styles.bar, { height }]} />
                  ))}
                </View>
              </SkeletonLoader>
              <Text style={styles.waiting}>{countryTranslator.t('profile.customerID.gettingCustomerID')}</Text>
            </>
          )}
        </ScrollView>
      </LayoutScreen.Body>
    </LayoutScreen>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, alignItems: 'center', gap: 24, paddingHorizontal: 16, paddingBottom: 32 },
  caption: { ...textStyles.small, alignSelf: 'stretch', color: COLORS.BLACK },
  bars: { gap: 6, width: THICKNESS, paddingVertical: 24 },
  bar: { backgroundColor: COLORS.BLACK },
  waiting: { ...textStyles.lead, color: COLORS.BLACK, textAlign: 'center' },
});
