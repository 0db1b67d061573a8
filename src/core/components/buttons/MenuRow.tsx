import { Pressable, StyleSheet, Text } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { ChevronRightIcon } from '@/core/components/pictures/icons';
import { textStyles } from '@/core/components/text/textStyles';

interface MenuRowProps {
  title: string;
  onPress: () => void;
  /** Shows an arrow, for rows that open another page. */
  hasChevron?: boolean;
  /** Greys out a row that guests can't use. The row still reacts to presses, for example to open the sign-in. */
  isPale?: boolean;
  testID?: string;
}

/** A menu item across the full width of the page. */
export const MenuRow = ({ title, onPress, hasChevron = true, isPale = false, testID }: MenuRowProps) => (
  <Pressable
    style={dimWhilePressed(styles.row)}
    onPress={onPress}
    role="button"
    accessibilityLabel={title}
    testID={testID}
  >
    <Text style={[styles.title, isPale && styles.pale]}>{title.toUpperCase()}</Text>
    {hasChevron && <ChevronRightIcon color={isPale ? COLORS.BOULDER : COLORS.BLACK} />}
  </Pressable>
);

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    gap: 12,
    minHeight: 56,
    paddingVertical: 12,
    marginHorizontal: DEVICE_WIDTH * 0.04,
    borderBottomWidth: 1,
    borderBottomColor: COLORS.MERCURY_GRAY,
  },
  title: { ...textStyles.bodyStrong, flexShrink: 1, letterSpacing: 0.6, color: COLORS.BLACK },
  pale: { color: COLORS.BOULDER },
});
