import { COLORS } from '@/constants/colors';
import { TEST_IDS } from '@/constants/testIds';
import { QAVButtonWithIcon } from '@/core/components/buttons/QAVButtonWithIcon';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';

export function SubmitButton({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <QAVButtonWithIcon
      label={label.toUpperCase()}
      accessibilityLabel={label}
      onPress={onPress}
      containerStyle={styles.button}
      testID={TEST_IDS.AUTH_SCREEN.REGULAR_SIGN_IN_OR_SIGN_UP}
    />
  );
}

const styles = BrandStyleSheet.create({
  button: {
    width: '100%',
    backgroundColor: COLORS.BLACK,
    tovrin: { backgroundColor: COLORS.HOLLYWOOD_CERISE_PINK_2 },
  },
});
