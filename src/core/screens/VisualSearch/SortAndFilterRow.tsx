import { Pressable, StyleSheet, Text, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

import { IPHONE_X_SCREEN_HEIGHT } from '@/constants/app';
import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT } from '@/constants/device';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { pressOnSpace } from '@/core/components/inputs/browserKeys';
import { textStyles } from '@/core/components/text/textStyles';
import { SortOption } from '@/domain/visualSearch';
import { mergedTranslator } from '@/localisation';

const OPTIONS = [
  { order: SortOption.HighToLow, text: 'syte.searchResult.priceHighToLow' },
  { order: SortOption.LowToHigh, text: 'syte.searchResult.priceLowToHigh' },
  { order: SortOption.MostSimilar, text: 'syte.searchResult.mostSimilar' },
] as const;

interface SortAndFilterRowProps {
  order: SortOption;
  isMenuOpen: boolean;
  toggleMenu: () => void;
  onSort: (order: SortOption) => void;
  onFilter: () => void;
}

/** Buttons for sorting and filtering. The sort menu covers the content below the row. */
export function SortAndFilterRow({ order, isMenuOpen, toggleMenu, onSort, onFilter }: SortAndFilterRowProps) {
  return (
    <View style={styles.row}>
      <Pressable
        role="button"
        aria-expanded={isMenuOpen}
        onPress={toggleMenu}
        style={dimWhilePressed(styles.button)}
        testID="button-sort"
      >
        <Svg width={15} height={20} viewBox="0 0 15 20" stroke={COLORS.BLACK} fill="none">
          <Path d="M4.5 3v14M1.5 14l3 3 3-3M10.5 17V3M7.5 6l3-3 3 3" />
        </Svg>
        <Text style={[styles.caption, isMenuOpen && styles.underlined]}>
          {mergedTranslator.t('syte.searchResult.sort')}
        </Text>
      </Pressable>
      <Pressable role="button" onPress={onFilter} style={dimWhilePressed(styles.button)} testID="button-filter">
        <Svg width={14} height={20} viewBox="0 0 14 20" stroke={COLORS.BLACK} fill={COLORS.WHITE}>
          <Path d="M0 6h14M0 14h14M4 3.7v4.6M10 11.7v4.6" />
        </Svg>
        <Text style={styles.caption}>{mergedTranslator.t('syte.searchResult.filter')}</Text>
      </Pressable>
      {isMenuOpen && (
        <View style={styles.menu} role="radiogroup" testID="sort-menu">
          {OPTIONS.map((option) => {
            const isChosen = option.order === order;
            const choose = () => onSort(option.order);
            return (
              <Pressable
                key={option.order}
                role="radio"
                aria-checked={isChosen}
                onPress={choose}
                {...pressOnSpace(choose)}
                style={dimWhilePressed(styles.option)}
              >
                <Text style={[styles.text, isChosen && styles.chosen]}>{mergedTranslator.t(option.text)}</Text>
              </Pressable>
            );
          })}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 12, paddingHorizontal: 20, minHeight: Math.max(44, DEVICE_HEIGHT * 0.05) },
  button: { flexDirection: 'row', alignItems: 'center', gap: 8, minWidth: 60 },
  caption: { ...textStyles.label, color: COLORS.BLACK },
  underlined: { textDecorationLine: 'underline' },
  menu: {
    position: 'absolute',
    left: 20,
    // Opens upwards on short screens, which have no room below.
    ...(DEVICE_HEIGHT < IPHONE_X_SCREEN_HEIGHT ? { bottom: '90%' } : { top: '90%' }),
    paddingVertical: 8,
    paddingHorizontal: 20,
    backgroundColor: COLORS.WHITE,
    shadowColor: COLORS.BLACK,
    shadowOffset: { width: 0, height: 16 },
    shadowOpacity: 0.16,
    shadowRadius: 16,
    elevation: 8,
  },
  option: { minHeight: 36, justifyContent: 'center' },
  text: { ...textStyles.small, color: COLORS.BLACK },
  chosen: { ...textStyles.smallStrong },
});
