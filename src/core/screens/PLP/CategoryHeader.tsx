import type { ReactNode } from 'react';
import { type LayoutChangeEvent, Pressable, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { TEST_IDS } from '@/constants/testIds';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { toggleState } from '@/core/components/inputs/browserKeys';
import { useHeaderTop } from '@/core/components/layout/screenEdges';
import { ChevronDownIcon } from '@/core/components/pictures/icons';
import { useHeading } from '@/core/components/text/HeadingText';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';

const baseShare = DEVICE_HEIGHT >= 812 ? 0.25 : DEVICE_WIDTH > 360 ? 0.27 : 0.29;
/** Height with a title of one line. Each further line adds `TITLE_LINE_HEIGHT`. */
export const BASE_HEADER_HEIGHT = DEVICE_HEIGHT * baseShare;
export const TITLE_LINE_HEIGHT = 22;

interface CategoryHeaderProps {
  left: ReactNode;
  right: ReactNode;
  categoryName: string;
  /** If set, the title shows the search term instead of the category. */
  searchTerm?: string | null;
  /** Opens the subcategories, if there are any. */
  onPressTitle?: () => void;
  onTitleLines: (count: number) => void;
  isSorted: boolean;
  isFiltered: boolean;
  /**
   * False if there are no products to sort or filter. The filter page can still be opened while filters are applied, so
   * that the customer can remove them.
   */
  canRefine: boolean;
  onPressSort: () => void;
  onPressFilter: () => void;
}

export function CategoryHeader({
  left,
  right,
  categoryName,
  searchTerm,
  onPressTitle,
  onTitleLines,
  ...refining
}: CategoryHeaderProps) {
  const heading = useHeading<Text & View>();
  const paddingTop = useHeaderTop();
  const countLines = ({ nativeEvent: { layout } }: LayoutChangeEvent) =>
    onTitleLines(Math.max(1, Math.round(layout.height / TITLE_LINE_HEIGHT)));

  return (
    <View style={[styles.header, { paddingTop }]}>
      <View style={styles.buttons}>
        {left}
        <View style={styles.right}>{right}</View>
      </View>
      {onPressTitle && !searchTerm ? (
        <Pressable
          ref={heading}
          role="button"
          onPress={onPressTitle}
          style={dimWhilePressed(styles.titleButton)}
          testID="category-title"
        >
          <Text style={[styles.title, styles.term]} onLayout={countLines} role="heading">
            {categoryName}
          </Text>
          <ChevronDownIcon />
        </Pressable>
      ) : (
        <Text
          ref={heading}
          accessible
          role="heading"
          style={styles.title}
          onLayout={countLines}
          testID="category-title"
        >
          {!!searchTerm && mergedTranslator.t('search.onSubmitResults')}
          <Text style={styles.term}>{searchTerm || categoryName}</Text>
        </Text>
      )}
      <RefineRow {...refining} />
    </View>
  );
}

type RefineRowProps = Pick<
  CategoryHeaderProps,
  'isSorted' | 'isFiltered' | 'canRefine' | 'onPressSort' | 'onPressFilter'
>;

const RefineRow = ({ isSorted, isFiltered, canRefine, onPressSort, onPressFilter }: RefineRowProps) => (
  <View
    role="group"
    accessibilityLabel="sort and filter"
    accessibilityHint="Navigate to sort and filter screen"
    style={styles.refine}
    testID={TEST_IDS.PLP_SCREEN.BUTTON_SORT_AND_FILTER}
  >
    <RefineButton
      label={mergedTranslator.t('syte.searchResult.sort')}
      isActive={isSorted}
      isEnabled={canRefine}
      onPress={onPressSort}
      testID="button-sort-plp"
    />
    <RefineButton
      label={mergedTranslator.t('syte.searchResult.filter')}
      isActive={isFiltered}
      isEnabled={canRefine || isFiltered}
      onPress={onPressFilter}
      testID="button-filter-plp"
    />
  </View>
);

interface RefineButtonProps {
  label: string;
  isActive: boolean;
  isEnabled: boolean;
  onPress: () => void;
  testID: string;
}

const RefineButton = ({ label, isActive, isEnabled, onPress, testID }: RefineButtonProps) => (
  <Pressable
    role="button"
    {...toggleState(isActive)}
    aria-disabled={!isEnabled}
    disabled={!isEnabled}
    onPress={onPress}
    style={dimWhilePressed(styles.refineButton)}
    testID={testID}
  >
    <Text style={[styles.refineLabel, !isEnabled && styles.disabled]} numberOfLines={1}>
      {label}
    </Text>
    {isActive && <View style={styles.dot} />}
  </Pressable>
);

const styles = StyleSheet.create({
  header: { flex: 1, justifyContent: 'space-between', paddingBottom: 12, backgroundColor: COLORS.WHITE },
  buttons: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: 16 },
  right: { flexDirection: 'row', gap: 8 },
  titleButton: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8, paddingHorizontal: 24 },
  title: {
    ...textStyles.lead,
    flexShrink: 1,
    paddingHorizontal: 4,
    color: COLORS.BLACK,
    textAlign: 'center',
  },
  term: textStyles.section,
  refine: { flexDirection: 'row', justifyContent: 'center', gap: DEVICE_WIDTH * 0.02 },
  refineButton: {
    width: DEVICE_WIDTH * 0.45,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: COLORS.ALTO,
    borderRadius: 4,
  },
  refineLabel: { ...textStyles.label, color: COLORS.BLACK },
  disabled: { color: COLORS.GREY_MERCURY },
  dot: { position: 'absolute', right: 14, width: 10, height: 10, borderRadius: 5, backgroundColor: COLORS.BLACK },
});
