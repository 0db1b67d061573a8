import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { textStyles } from '@/core/components/text/textStyles';
import { useProductPageState } from '@/core/shared/ProductParts/productPageState';
import { getFitVerdict } from '@/core/shared/SizeAndFit/fitVerdict';
import { mergedTranslator } from '@/localisation';
import { isFrench } from '@/localisation/locale';

import { HangerIcon } from './icons';
import { SizeChartLink } from './SizeChartLink';

/** Shows how reviewers rate the fit, if there are enough reviews, and a link to the size chart. */
export function SizeAndFitOverSizes({ onPressSizeChart }: { onPressSizeChart: () => void }) {
  const { averageFit = 0, reviewCount = 0, minReviewCount = 5 } = useProductPageState().overallReview;
  const hasVerdict = reviewCount >= minReviewCount && averageFit > 0;
  return (
    <View style={styles.line}>
      {hasVerdict && (
        <View style={styles.fit}>
          <HangerIcon />
          <Text style={styles.text}>
            {mergedTranslator.t('PDP.sizeAndFit.actualFit')}
            {isFrench() ? '\u00a0: ' : ': '}
            <Text style={styles.verdict}>{getFitVerdict(averageFit)}</Text>
          </Text>
        </View>
      )}
      <View style={styles.link}>
        <SizeChartLink onPress={onPressSizeChart} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 12, rowGap: 8 },
  fit: { flexDirection: 'row', alignItems: 'center', flexShrink: 1, gap: 6 },
  text: { ...textStyles.small, flexShrink: 1, color: COLORS.BLACK },
  verdict: textStyles.smallStrong,
  link: { marginLeft: 'auto' },
});
