import { Pressable, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { SearchIcon } from '@/core/components/icons/icons';
import { dimWhilePressed } from '@/core/components/pressFeedback';
import { mergedTranslator } from '@/localisation';

interface SearchButtonProps {
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

export const SearchButton = ({ onPress, style }: SearchButtonProps) => (
  <Pressable
    role="button"
    accessibilityLabel={mergedTranslator.t('search.placeholder')}
    onPress={onPress}
    style={dimWhilePressed([styles.circle, style])}
    testID="button-search">
    <SearchIcon width={19} height={19} />
  </Pressable>
);

const styles = StyleSheet.create({
  circle: {
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLORS.WHITE_OPACITY_85,
  },
});
