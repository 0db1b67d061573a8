import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

import { analyticsSimpleEventRaised, INFORMATION_EVENT } from '@/analytics/events';
import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { SkeletonLoader } from '@/core/components/feedback/SkeletonLoader';
import { AppImage } from '@/core/components/pictures/AppImage';
import { textStyles } from '@/core/components/text/textStyles';
import { useScrollPhases } from '@/core/shared/scrolling/useScrollPhases';
import { useAppSelector } from '@/store';
import { isNotLoadedYet } from '@/store/status';

const CIRCLE = DEVICE_WIDTH * 0.15;
const { SWIPE } = INFORMATION_EVENT.SHOP_AND_SUBCATEGORIES_LISTS.CATEGORY_STORIES;

/** The row of stories above the categories, each with a round picture. */
export function StoriesList() {
  const { data, status } = useAppSelector(({ topCategories }) => topCategories.instagramStoryCategories);
  const scrollHandlers = useScrollPhases({ onBeginDrag: () => analyticsSimpleEventRaised(SWIPE) });

  if (!data.length) return isNotLoadedYet(status) ? <StoryImageLoader /> : null;
  return (
    <ScrollView
      horizontal
      scrollsToTop={false}
      showsHorizontalScrollIndicator={false}
      {...scrollHandlers}
      scrollEventThrottle={16}
    >
      {data.map(({ categoryId, categoryName, storyIconUrl }) => (
        <StoryItem key={categoryId} category={categoryName} imageUrl={storyIconUrl} />
      ))}
    </ScrollView>
  );
}

/** Splits a caption into two lines of similar length, so that it is as narrow as possible. */
function inTwoLines(text: string): string {
  const words = text.split(' ');
  const breaks = words.map((_, index) => [words.slice(0, index).join(' '), words.slice(index).join(' ')] as const);
  const width = (lines: readonly string[]) => Math.max(...lines.map(({ length }) => length));
  return breaks
    .reduce((best, lines) => (width(lines) < width(best) ? lines : best))
    .join('\n')
    .trim();
}

interface StoryItemProps {
  category: string;
  imageUrl: string;
}

export const StoryItem = ({ category, imageUrl }: StoryItemProps) => (
  <Pressable tabIndex={-1} style={dimWhilePressed(styles.story)} accessibilityLabel={category}>
    <View style={styles.circle}>
      {/* The picture is taller than the circle, which only shows the upper part. */}
      <AppImage source={imageUrl} style={styles.picture} />
    </View>
    <Text style={styles.caption} numberOfLines={2}>
      {inTwoLines(category)}
    </Text>
  </Pressable>
);

export const StoryImageLoader = () => (
  <SkeletonLoader>
    <View style={styles.row}>
      {[0, 1, 2, 3, 4].map((story) => (
        <View key={story} style={styles.story}>
          <View style={[styles.circle, styles.placeholder]} />
          <View style={styles.bar} />
        </View>
      ))}
    </View>
  </SkeletonLoader>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  story: { alignItems: 'center', marginHorizontal: 9 },
  circle: {
    width: CIRCLE,
    height: CIRCLE,
    overflow: 'hidden',
    borderWidth: 4,
    borderColor: COLORS.WHITE,
    borderRadius: 100,
    backgroundColor: COLORS.GALLERY,
  },
  picture: { width: CIRCLE - 8, height: (CIRCLE - 8) * 1.7 },
  caption: { ...textStyles.tiny, minWidth: CIRCLE, marginTop: 4, color: COLORS.BLACK, textAlign: 'center' },
  placeholder: { borderColor: COLORS.GALLERY },
  bar: { width: CIRCLE / 2, height: 12, marginVertical: 10, backgroundColor: COLORS.GALLERY },
});
