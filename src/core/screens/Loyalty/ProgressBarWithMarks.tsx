import { Text, View } from 'react-native';

import { isTovrin } from '@/config/brand';
import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { textStyles } from '@/core/components/text/textStyles';
import { getLevelNames, percentageOfProgress, progressMarks } from '@/utilities/loyalty';

/** In per cent. */
const NEARLY_FULL = 89;
const MARKER = DEVICE_WIDTH * 0.024;

/**
 * Shows the points earned in the membership year as a progress bar. The markers show which tiers these points are
 * sufficient for.
 */
export function ProgressBarWithMarks({ qualifyingPoints }: { qualifyingPoints: number }) {
  const percentage = percentageOfProgress(qualifyingPoints);
  // Make the bar slightly longer, so that it is visible even without any points. Don't do this when it is nearly full:
  // it would look full too early.
  const width = percentage < NEARLY_FULL ? percentage + DEVICE_WIDTH * 0.012 : percentage;
  const names = getLevelNames();
  return (
    <View style={styles.progress}>
      <View
        role="progressbar"
        aria-valuemin={0}
        aria-valuemax={100}
        aria-valuenow={percentage}
        style={styles.track}
        testID="loyalty-progress"
      >
        <View style={[styles.fill, { width: `${width}%` }]} />
      </View>
      <View style={styles.markers}>
        {progressMarks.map((mark) => (
          <View key={mark} style={[styles.marker, qualifyingPoints < mark && styles.ahead]} />
        ))}
      </View>
      {/* Hidden from screen readers: the names make no sense without the bar. */}
      <View aria-hidden style={styles.names}>
        {names.map((name, index) => (
          <Text key={name} style={[styles.name, { textAlign: PLACES[index] }]}>
            {name}
          </Text>
        ))}
      </View>
    </View>
  );
}

const PLACES = ['left', 'center', 'right'] as const;
const barColor = isTovrin() ? COLORS.HOLLYWOOD_CERISE_PINK_2 : COLORS.BURNT_SIENNA;

const styles = BrandStyleSheet.create({
  progress: { alignSelf: 'stretch', marginTop: 16 },
  track: {
    height: 20,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: COLORS.MEDIUM_BEIGE,
    tovrin: { backgroundColor: COLORS.COTTON_CANDY_PINK },
  },
  fill: { height: '100%', borderRadius: 10, backgroundColor: barColor },
  markers: { flexDirection: 'row', justifyContent: 'space-between', marginTop: 4, marginHorizontal: 8 },
  marker: {
    borderWidth: MARKER,
    borderBottomWidth: 0,
    borderColor: COLORS.TRANSPARENT,
    borderTopColor: barColor,
  },
  ahead: { opacity: 0 },
  names: { flexDirection: 'row', marginTop: 4 },
  name: { ...textStyles.label, flex: 1, color: COLORS.BRAND_PRIMARY_BLACK },
});
