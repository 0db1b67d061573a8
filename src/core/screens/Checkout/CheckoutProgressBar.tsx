import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { KEYS } from '@/constants/navigation';
import { FittingText } from '@/core/components/text/FittingText';
import { useHeading } from '@/core/components/text/HeadingText';
import { textStyles } from '@/core/components/text/textStyles';
import { countryTranslator } from '@/localisation';

const STEPS = [
  { route: KEYS.CHECKOUT_ADDRESS, title: 'checkout.progressBar.address' },
  { route: KEYS.CHECKOUT_SHIPPING, title: 'checkout.progressBar.shipping' },
  { route: KEYS.CHECKOUT_PAYMENT, title: 'checkout.progressBar.payment' },
] as const;

/** Shows the current step of the checkout, below the header. */
export function CheckoutProgressBar({ route }: { route: string }) {
  // Screen readers start at the current step, because the header above is the same on each step.
  const currentStep = useHeading<View>();
  return (
    <View style={styles.bar}>
      {STEPS.map((step, index) => {
        const isCurrent = step.route === route;
        return (
          <View
            key={step.route}
            ref={isCurrent ? currentStep : undefined}
            accessible
            // Phones don't support `aria-current`.
            accessibilityState={{ selected: isCurrent }}
            aria-current={isCurrent ? 'step' : undefined}
            style={styles.step}
          >
            <View style={[styles.mark, isCurrent && styles.currentMark]}>
              <Text style={[styles.number, isCurrent && styles.currentNumber]} maxFontSizeMultiplier={1}>
                {index + 1}
              </Text>
            </View>
            <FittingText style={[styles.title, isCurrent && styles.currentTitle]}>
              {countryTranslator.t(step.title)}
            </FittingText>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    gap: 8,
    paddingVertical: 10,
    paddingHorizontal: 16,
    backgroundColor: COLORS.TITAN_WHITE,
  },
  step: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  mark: {
    width: 22,
    height: 22,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: COLORS.BOULDER,
  },
  currentMark: { borderColor: COLORS.BLACK, backgroundColor: COLORS.BLACK },
  number: { ...textStyles.tinyStrong, letterSpacing: 0, color: COLORS.BOULDER },
  currentNumber: { color: COLORS.WHITE },
  title: { ...textStyles.bodyStrong, flexShrink: 1, color: COLORS.BOULDER, textTransform: 'capitalize' },
  currentTitle: { color: COLORS.BLACK },
});
