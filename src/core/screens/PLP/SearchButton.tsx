import { Pressable, type StyleProp, type ViewStyle } from 'react-native';

import { disc } from '@/core/components/buttons/disc';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { SearchIcon } from '@/core/components/pictures/icons';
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
    style={dimWhilePressed([disc, style])}
    testID="button-search"
  >
    <SearchIcon width={19} height={19} />
  </Pressable>
);
