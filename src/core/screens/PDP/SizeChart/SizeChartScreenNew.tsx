import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { GestureDetector } from 'react-native-gesture-handler';

import { SCREEN_NAME } from '@/analytics/screenViews';
import { COLORS } from '@/constants/colors';
import { GestureTouchable } from '@/core/components/buttons/GestureTouchable';
import { ChevronRightIcon } from '@/core/components/pictures/icons';
import { textStyles } from '@/core/components/text/textStyles';
import { useScreenViewAnalytics } from '@/core/shared/useScreenViewAnalytics';
import { mergedTranslator } from '@/localisation';

import { SheetContent } from '../SheetContent';
import { getRoutes } from './chartPages';
import { SizeTableView } from './SizeTableView';
import { swipeTo } from './swipe';

interface SizeChartScreenNewProps {
  images?: readonly string[];
  sizeChartId?: string;
  primaryCategoryId?: string;
}

/** Shows the size charts in the page's overlay sheet, starting with the one for the product. */
export function SizeChartScreenNew({ images, sizeChartId, primaryCategoryId }: SizeChartScreenNewProps) {
  useScreenViewAnalytics(SCREEN_NAME.SIZE_CHART);
  const [{ pages, start, isWavelin }] = useState(() => getRoutes(sizeChartId, primaryCategoryId));
  const [position, setPosition] = useState(start);
  const page = pages[position];
  const turn = (by: 1 | -1) => setPosition((before) => (before + by + pages.length) % pages.length);

  return (
    <SheetContent images={images}>
      <GestureDetector gesture={swipeTo(turn)} touchAction="pan-y">
        <View style={styles.page}>
          {!!page?.heading && (
            <Text role="heading" style={styles.heading}>
              {page.heading}
            </Text>
          )}
          {page?.tables.map((table, index) => (
            <SizeTableView
              key={index}
              table={table}
              before={index === 0 && !isWavelin && <Arrow isBack onPress={() => turn(-1)} />}
              after={index === 0 && !isWavelin && <Arrow onPress={() => turn(1)} />}
            />
          ))}
        </View>
      </GestureDetector>
    </SheetContent>
  );
}

const Arrow = ({ isBack = false, onPress }: { isBack?: boolean; onPress: () => void }) => (
  <GestureTouchable
    accessibilityRole="button"
    accessibilityLabel={mergedTranslator.t(isBack ? 'sizeChart.previous' : 'sizeChart.next')}
    hitSlop={15}
    onPress={onPress}
    style={[styles.arrow, isBack && styles.back]}
  >
    <ChevronRightIcon />
  </GestureTouchable>
);

const styles = StyleSheet.create({
  page: { backgroundColor: COLORS.WHITE },
  heading: { ...textStyles.heading, marginBottom: 20, color: COLORS.BLACK, textAlign: 'center' },
  arrow: { padding: 8 },
  back: { transform: [{ rotate: '180deg' }] },
});
