import { Pressable, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { pressOnSpace } from '@/core/components/inputs/browserKeys';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';

interface AmountChoiceProps {
  /** In dollars. */
  amount: number;
  onChoose: (amount: number) => void;
}

/** Radio buttons for the value of a gift card. */
export const AmountChoice = ({ amount, onChoose }: AmountChoiceProps) => (
  <View style={styles.row} role="radiogroup">
    {mergedTranslator.options('forms.amount.options').map(({ label, value }) => {
      const isChosen = value === amount;
      const choose = () => onChoose(Number(value));
      return (
        <Pressable
          key={value}
          role="radio"
          aria-checked={isChosen}
          onPress={choose}
          style={[styles.frame, isChosen && styles.chosenFrame]}
          testID={`GIFT_CARD_${value}`}
          {...pressOnSpace(choose)}
        >
          <View style={[styles.box, isChosen && styles.chosenBox]}>
            <Text style={[styles.label, isChosen && styles.chosenLabel]}>{label}</Text>
          </View>
        </Pressable>
      );
    })}
  </View>
);

const styles = BrandStyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center', gap: 16 },
  frame: { minWidth: 76, minHeight: 44, padding: 2, borderWidth: 2, borderColor: 'transparent' },
  chosenFrame: { borderColor: COLORS.BLACK, tovrin: { borderColor: COLORS.HOLLYWOOD_CERISE_PINK_2 } },
  box: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingHorizontal: 6 },
  chosenBox: { backgroundColor: COLORS.BLACK, tovrin: { backgroundColor: COLORS.HOLLYWOOD_CERISE_PINK_2 } },
  label: { ...textStyles.smallStrong, color: COLORS.BLACK },
  chosenLabel: { color: COLORS.WHITE },
});
