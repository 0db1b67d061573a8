import { Pressable, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { pressOnSpace } from '@/core/components/inputs/browserKeys';
import { SelectionRing } from '@/core/components/inputs/SelectionRing';
import { textStyles } from '@/core/components/text/textStyles';

interface AddressItemProps {
  name?: string;
  lines: string;
  isSelected: boolean;
  onPress: () => void;
  testID: string;
}

/** An address among others, one of which is chosen. */
export function AddressItem({ name, lines, isSelected, onPress, testID }: AddressItemProps) {
  return (
    <Pressable
      style={dimWhilePressed(styles.row)}
      onPress={onPress}
      role="radio"
      aria-checked={isSelected}
      testID={testID}
      {...pressOnSpace(onPress)}
    >
      <SelectionRing isSelected={isSelected} />
      <View style={styles.words}>
        {!!name && <Text style={styles.name}>{name}</Text>}
        <Text style={styles.lines}>{lines}</Text>
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', gap: 14, minHeight: 44, paddingVertical: 14 },
  words: { flex: 1, gap: 2 },
  name: { ...textStyles.bodyStrong, color: COLORS.BLACK },
  lines: { ...textStyles.body, color: COLORS.BLACK },
});
