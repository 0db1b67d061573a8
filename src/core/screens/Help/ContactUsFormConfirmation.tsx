import type { StackScreenProps } from '@react-navigation/stack';
import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { STACKS } from '@/constants/navigation';
import { BottomButton } from '@/core/components/buttons/BottomButton';
import { SpokenText } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';

export function ContactUsFormConfirmation({ navigation }: StackScreenProps<RouteParams, 'ContactUsConfirmation'>) {
  // Resets the navigation, so that the customer can't go back to the form.
  const goShopping = () =>
    navigation
      .getParent()
      ?.getParent()
      ?.reset({ index: 0, routes: [{ name: STACKS.MAIN_TAB_STACK }] });

  return (
    <View style={styles.screen}>
      <View style={styles.texts}>
        <SpokenText style={styles.header} role="heading">
          {mergedTranslator.t('forms.contactUs.confirmationPage.header')}
        </SpokenText>
        <Text style={styles.text}>{mergedTranslator.t('forms.contactUs.confirmationPage.text')}</Text>
      </View>
      <BottomButton
        buttonText={mergedTranslator.t('forms.contactUs.confirmationPage.button')}
        onPressExtra={goShopping}
        testID="contact-shop-now"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLORS.WHITE },
  texts: { flex: 1, justifyContent: 'center', gap: 16, paddingHorizontal: 32 },
  header: { ...textStyles.headline, color: COLORS.BLACK, textAlign: 'center' },
  text: { ...textStyles.lead, color: COLORS.BLACK, textAlign: 'center' },
});
