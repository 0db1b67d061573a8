import { StyleSheet } from 'react-native';

import { COLORS } from '@/constants/colors';
import { isiOS } from '@/constants/device';
import { Button } from '@/core/components/buttons/Button';
import { textStyles } from '@/core/components/text/textStyles';

interface ChangeSelectionHeaderProps {
  caption: string;
  onPress: () => void;
}

/** The bar above a list of the store finder. A press opens another list, such as the provinces. */
export const ChangeSelectionHeader = ({ caption, onPress }: ChangeSelectionHeaderProps) => (
  <Button
    variant="bare"
    caption={caption}
    onPress={onPress}
    buttonStyles={styles.bar}
    captionStyles={styles.caption}
    testID={caption.replaceAll(' ', '_').toUpperCase()}
  />
);

const styles = StyleSheet.create({
  bar: {
    alignItems: 'center',
    justifyContent: 'center',
    minHeight: isiOS() ? 35 : 40,
    paddingHorizontal: 16,
    backgroundColor: COLORS.BLACK,
  },
  caption: { ...textStyles.body, color: COLORS.WHITE, textDecorationLine: 'underline' },
});
