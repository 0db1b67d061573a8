import { TEST_IDS } from '@/constants/testIds';
import { QAVButtonWithIcon } from '@/core/components/buttons/QAVButtonWithIcon';

export function SubmitButton({ label, onPress }: { label: string; onPress: () => void }) {
  return (
    <QAVButtonWithIcon
      variant="brand"
      label={label.toUpperCase()}
      accessibilityLabel={label}
      onPress={onPress}
      containerStyle={{ width: '100%' }}
      testID={TEST_IDS.AUTH_SCREEN.REGULAR_SIGN_IN_OR_SIGN_UP}
    />
  );
}
