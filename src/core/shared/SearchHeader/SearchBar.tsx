import type { Ref } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import Svg, { Circle, Path } from 'react-native-svg';

import { getBrandForDisplay } from '@/config/brand';
import { COLORS } from '@/constants/colors';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { SearchIcon } from '@/core/components/pictures/icons';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';

interface SearchBarProps {
  ref?: Ref<View>;
  /** Opens the search screen. Every part of the bar does this, including the icons. */
  FocusInputSearch: () => void;
  testID?: string;
}

/** Looks like a search field, but opens the search screen. */
export const SearchBar = ({ ref, FocusInputSearch, testID }: SearchBarProps) => (
  <Pressable
    ref={ref}
    style={dimWhilePressed(styles.bar)}
    onPress={FocusInputSearch}
    accessibilityRole="button"
    accessibilityLabel={mergedTranslator.t('search.placeholder')}
    accessibilityHint="Navigate to search screen"
    testID={testID}
  >
    <View style={styles.icon}>
      <SearchIcon />
    </View>
    <Text style={styles.brand}>{getBrandForDisplay().toUpperCase()}</Text>
    <View style={styles.icon}>
      <Svg width={19} height={16} viewBox="0 0 19 16" fill="none">
        <Path d="M1 4V1h3M15 1h3v3M18 12v3h-3M4 15H1v-3M4.8 4.5v7M7.6 4.5v7M9.7 4.5v7M12 4.5v7M14.3 4.5v7" {...line} />
      </Svg>
    </View>
    <View style={styles.icon}>
      <Svg width={20} height={16} viewBox="0 0 20 16" fill="none">
        <Path d="M1 4.2h4.2L6.8 1.6h6.4l1.6 2.6H19v10.6H1Z" {...line} />
        <Circle cx={10} cy={9} r={3.2} {...line} />
      </Svg>
    </View>
  </Pressable>
);

const line = { stroke: COLORS.BLACK, strokeWidth: 1.2, strokeLinecap: 'round', strokeLinejoin: 'round' } as const;

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', height: 40, paddingHorizontal: 8 },
  icon: { width: 30, height: 40, alignItems: 'center', justifyContent: 'center' },
  brand: { ...textStyles.body, flex: 1, marginLeft: 4, color: COLORS.BLACK, letterSpacing: 2.2 },
});
