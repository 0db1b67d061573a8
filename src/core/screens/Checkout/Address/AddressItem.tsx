import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { RadioRow } from '@/core/components/inputs/RadioRow';
import { textStyles } from '@/core/components/text/textStyles';

interface AddressItemProps {
  name?: string;
  lines: string;
  isSelected: boolean;
  onPress: () => void;
  testID: string;
}

/** One selectable address in a list. */
export function AddressItem({ name, lines, isSelected, onPress, testID }: AddressItemProps) {
  return (
    <RadioRow isSelected={isSelected} onPress={onPress} style={styles.row} testID={testID}>
      <View style={styles.words}>
        {!!name && <Text style={styles.name}>{name}</Text>}
        <Text style={styles.lines}>{lines}</Text>
      </View>
    </RadioRow>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, minHeight: 44, paddingVertical: 14 },
  words: { flex: 1, gap: 2 },
  name: { ...textStyles.bodyStrong, color: COLORS.BLACK },
  lines: { ...textStyles.body, color: COLORS.BLACK },
});
