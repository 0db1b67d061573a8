import type { StackScreenProps } from '@react-navigation/stack';
import { StyleSheet, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { Button } from '@/core/components/buttons/Button';
import { CloseButton } from '@/core/components/buttons/CloseButton';
import { LayoutModal } from '@/core/components/layout/LayoutModal';
import { SpokenText } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';
import { GradientStarIcon } from '@/core/shared/GradientStarIcon';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';

/** Thanks the customer for a review. This screen replaces the form, so going back leads to the product. */
export function SuccessfulReviewModal({ navigation }: StackScreenProps<RouteParams, 'SuccessfulReviewModal'>) {
  const insets = useSafeAreaInsets();
  return (
    <LayoutModal style={[styles.screen, { paddingTop: insets.top }]}>
      <LayoutModal.Header>
        <CloseButton navigation={navigation} />
      </LayoutModal.Header>
      <LayoutModal.Body style={styles.body} showVerticalScrollIndicator={false}>
        <GradientStarIcon width={120} height={120} value={100} />
        <SpokenText style={styles.title} role="heading">
          {mergedTranslator.t('PDP.reviews.submitDynamicForm.successfulTitle')}
        </SpokenText>
        <Text style={styles.message}>{mergedTranslator.t('PDP.reviews.submitDynamicForm.successfulMessage')}</Text>
        <Button
          variant="main"
          caption={mergedTranslator.t('PDP.reviews.submitDynamicForm.continueShopping')}
          onPress={() => navigation.goBack()}
          captionStyles={styles.caption}
          testID="continue-shopping"
        />
      </LayoutModal.Body>
    </LayoutModal>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  body: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 20,
  },
  title: { ...textStyles.headline, marginHorizontal: 32, color: COLORS.BLACK, textAlign: 'center' },
  message: { ...textStyles.lead, marginHorizontal: 32, color: COLORS.BLACK, textAlign: 'center' },
  caption: { textTransform: 'uppercase' },
});
