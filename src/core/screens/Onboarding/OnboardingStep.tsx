import type { ReactNode } from 'react';
import { Keyboard, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { CloseButton } from '@/core/components/buttons/CloseButton';
import { QAVButtonWithIcon } from '@/core/components/buttons/QAVButtonWithIcon';
import { keepFieldFocused } from '@/core/components/inputs/browserKeys';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { LayoutModal } from '@/core/components/layout/LayoutModal';
import { HeadingText } from '@/core/components/text/HeadingText';
import { PressableLinkText } from '@/core/components/text/PressableLinkText';
import { SpokenText } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';
import { LogoContainer } from '@/core/shared/LogoContainer/LogoContainer';

interface OnboardingStepProps {
  title: string;
  description: ReactNode;
  children: ReactNode;
  continueText: string;
  onContinue: () => void;
  isDisabled?: boolean;
  /** Makes the button look disabled, although it can still be pressed. */
  isPale?: boolean;
  continueTestID: string;
  /** Error message of the last attempt, or "". */
  error: string;
  skipText: string;
  onSkip: () => void;
  skipTestID: string;
  onClose: () => void;
}

/** The common layout of the steps after a registration. */
export function OnboardingStep(props: OnboardingStepProps) {
  const skip = () => {
    Keyboard.dismiss();
    props.onSkip();
  };

  return (
    <LayoutModal style={styles.panel}>
      <LayoutModal.Header style={styles.header}>
        <CloseButton onPress={props.onClose} />
      </LayoutModal.Header>
      <LayoutModal.Body style={styles.body} showVerticalScrollIndicator={false}>
        <LogoContainer />
        <HeadingText style={styles.title}>{props.title}</HeadingText>
        <Text style={styles.description}>{props.description}</Text>
        <View {...keepFieldFocused}>
          {props.children}
          <QAVButtonWithIcon
            label={props.continueText.toUpperCase()}
            accessibilityLabel={props.continueText}
            onPress={props.onContinue}
            disabled={props.isDisabled}
            containerStyle={[styles.button, props.isPale && styles.paleButton]}
            testID={props.continueTestID}
          />
          {props.error ? <SpokenText style={styles.error}>{props.error}</SpokenText> : null}
          <PressableLinkText
            text={props.skipText}
            onPress={skip}
            textStyle={text}
            pressableContainerStyle={styles.skip}
            testID={props.skipTestID}
          />
        </View>
      </LayoutModal.Body>
    </LayoutModal>
  );
}

const text = { ...textStyles.body, color: COLORS.BLACK, textAlign: 'center' } as const;

const styles = BrandStyleSheet.create({
  panel: { flex: 1 },
  header: { paddingTop: 12, paddingBottom: 0 },
  body: { width: DEVICE_WIDTH * 0.9 },
  title: { ...text, ...textStyles.title, marginTop: 12 },
  description: { ...text, marginTop: 10, marginBottom: 24 },
  button: { width: '100%', marginTop: 24 },
  paleButton: { backgroundColor: COLORS.VERY_LIGHT_GREY },
  error: { ...text, color: COLORS.RED_ERROR },
  skip: { alignSelf: 'center', marginTop: 12 },
});
