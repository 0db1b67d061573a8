import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { RadioRow } from '@/core/components/inputs/RadioRow';
import { RingRadioButton } from '@/core/components/inputs/RingRadioButton';
import { textStyles } from '@/core/components/text/textStyles';

interface CardWithRadioButtonProps {
  title: string;
  firstLine: string;
  secondLine: string;
  isSelected: boolean;
  onPress: () => void;
  testID?: string;
}

/** One address in a list with radio buttons. */
export const CardWithRadioButton = ({
  title,
  firstLine,
  secondLine,
  isSelected,
  onPress,
  testID,
}: CardWithRadioButtonProps) => (
  <RadioRow
    isSelected={isSelected}
    onPress={onPress}
    mark={<RingRadioButton isSelected={isSelected} />}
    accessibilityLabel={[title, firstLine, secondLine].join(', ')}
    style={styles.card}
    testID={testID}
  >
    <View style={styles.texts}>
      <Text style={styles.title}>{title}</Text>
      <Text style={styles.line}>{firstLine}</Text>
      <Text style={styles.line}>{secondLine}</Text>
    </View>
  </RadioRow>
);

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    padding: 14,
    borderRadius: 8,
    backgroundColor: COLORS.WHITE,
    boxShadow: '0 1px 6px rgba(0, 0, 0, 0.16)',
  },
  texts: { flex: 1, gap: 2 },
  title: { ...textStyles.leadStrong, color: COLORS.BLACK },
  line: { ...textStyles.body, color: COLORS.BLACK },
});
