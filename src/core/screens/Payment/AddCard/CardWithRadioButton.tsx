import { Pressable, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { pressOnSpace } from '@/core/components/inputs/browserKeys';
import { SelectionRing } from '@/core/components/inputs/SelectionRing';
import { textStyles } from '@/core/components/text/textStyles';

interface CardWithRadioButtonProps {
  title: string;
  firstLine: string;
  secondLine: string;
  isSelected: boolean;
  onPress: () => void;
  testID?: string;
}

/** One of several addresses to choose from. */
export const CardWithRadioButton = ({
  title,
  firstLine,
  secondLine,
  isSelected,
  onPress,
  testID,
}: CardWithRadioButtonProps) => (
  <Pressable
    style={dimWhilePressed(styles.card)}
    onPress={onPress}
    role="radio"
    aria-checked={isSelected}
    accessibilityLabel={[title, firstLine, secondLine].join(', ')}
    testID={testID}
    {...pressOnSpace(onPress)}
  >
    <SelectionRing isSelected={isSelected} />
    <View style={styles.texts}>
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.line}>{firstLine}</Text>
      <Text style={styles.line}>{secondLine}</Text>
    </View>
  </Pressable>
);

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 14,
    padding: 14,
    borderRadius: 8,
    backgroundColor: COLORS.WHITE,
    boxShadow: '0 1px 6px rgba(0, 0, 0, 0.16)',
  },
  texts: { flex: 1, gap: 2 },
  title: { ...textStyles.leadStrong, color: COLORS.BLACK },
  line: { ...textStyles.body, color: COLORS.BLACK },
});
