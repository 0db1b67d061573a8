import { Pressable, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { ChevronRightIcon } from '@/core/components/pictures/icons';
import { textStyles } from '@/core/components/text/textStyles';

import { RadioButton } from './RadioButton';

interface StoreProps {
  id: string;
  name: string;
  distance?: string;
  isRadioButtonSelected: boolean;
  availabilityText: string;
  availabilityColor?: string;
  availabilitySubText?: string;
  onPressRadioButton: () => void;
  onPressStore: () => void;
}

/** One store in the list. The radio button selects the store, the rest of the row opens its details. */
export const Store = ({
  id,
  name,
  distance,
  isRadioButtonSelected,
  availabilityText,
  availabilityColor = COLORS.BLACK,
  availabilitySubText,
  onPressRadioButton,
  onPressStore,
}: StoreProps) => (
  <View style={styles.row}>
    <RadioButton isSelected={isRadioButtonSelected} onPress={onPressRadioButton} accessibilityLabel={name} />
    <Pressable role="button" onPress={onPressStore} style={dimWhilePressed(styles.store)} testID={`pickup-store-${id}`}>
      <View style={styles.words}>
        <Text style={styles.name}>{name}</Text>
        {!!distance && <Text style={styles.text}>{distance}</Text>}
        <Text style={[styles.availability, { color: availabilityColor }]}>{availabilityText}</Text>
        {!!availabilitySubText && <Text style={styles.note}>{availabilitySubText}</Text>}
      </View>
      <ChevronRightIcon />
    </Pressable>
  </View>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  store: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingVertical: 14,
    paddingRight: 8,
    borderTopWidth: 1,
    borderTopColor: COLORS.MERCURY_GRAY,
  },
  words: { flex: 1, gap: 4 },
  name: { ...textStyles.leadStrong, color: COLORS.BLACK },
  text: { ...textStyles.body, color: COLORS.BOULDER },
  availability: { ...textStyles.body, ...textStyles.strong },
  note: { ...textStyles.small, color: COLORS.BLACK },
});
