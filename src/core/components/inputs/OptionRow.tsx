import { Pressable, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH, isiOS } from '@/constants/device';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { textStyles } from '@/core/components/text/textStyles';

import { pressOnSpace, toggleState } from './browserKeys';

interface OptionRowProps {
  item: { label: string };
  handlePress: () => void;
  selected?: boolean;
  /**
   * Whether the customer can choose one row or several. If undefined, the row is a button, for example to open a
   * screen.
   */
  choice?: 'one' | 'several';
  disabled?: boolean;
  testID?: string;
  accessibilityLabel?: string;
}

export function OptionRow({
  item,
  handlePress,
  selected = false,
  choice,
  disabled = false,
  testID,
  accessibilityLabel,
}: OptionRowProps) {
  return (
    <Pressable
      style={dimWhilePressed(selected && styles.selected)}
      onPress={handlePress}
      disabled={disabled}
      {...(choice
        ? { role: choice === 'one' ? 'radio' : 'checkbox', 'aria-checked': selected, ...pressOnSpace(handlePress) }
        : { role: 'button', ...toggleState(selected) })}
      aria-disabled={disabled}
      accessibilityLabel={accessibilityLabel ?? item.label}
      testID={testID}
    >
      <View style={styles.row}>
        <Text style={styles.label} numberOfLines={1}>
          {item.label.toUpperCase()}
        </Text>
      </View>
      {selected && <View style={styles.dot} />}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  selected: { backgroundColor: COLORS.ALABASTER },
  row: {
    height: DEVICE_HEIGHT * (isiOS() ? 0.055 : 0.07),
    justifyContent: 'center',
    borderBottomWidth: 0.3,
    borderBottomColor: COLORS.BOULDER,
    paddingHorizontal: DEVICE_WIDTH * 0.064,
  },
  label: { ...textStyles.smallStrong, letterSpacing: 0.5, color: COLORS.BLACK },
  dot: {
    position: 'absolute',
    right: DEVICE_WIDTH * 0.05,
    top: DEVICE_HEIGHT * (isiOS() ? 0.02 : 0.025),
    width: 10,
    height: 10,
    borderRadius: 5,
    backgroundColor: COLORS.BLACK,
  },
});
