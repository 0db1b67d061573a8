import { Keyboard, ScrollView, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { BottomButton } from '@/core/components/buttons/BottomButton';
import { keepFieldFocused } from '@/core/components/inputs/browserKeys';
import { QAVTextInput } from '@/core/components/inputs/QAVTextInput';
import { textStyles } from '@/core/components/text/textStyles';
import { type FieldErrors, useFormFields } from '@/core/shared/useFormFields';
import { useOneAtATime } from '@/core/shared/useOneAtATime';
import { countryTranslator, mergedTranslator } from '@/localisation';
import { type PreChatValues, startSalesforceChat } from '@/services/help/liveAgent';
import { useAppSelector } from '@/store';
import { MAX_NAME_LENGTH, validateEmail } from '@/utilities/fieldRules';

import { ConsentText } from './ConsentText';

const { t } = countryTranslator;

function errorsOf({ firstName, lastName, email }: PreChatValues): FieldErrors<PreChatValues> {
  const nameError = (name: string, required: string) => {
    if (!name.trim()) return required;
    return name.trim().length > MAX_NAME_LENGTH ? t('forms.firstName.nameLength') : undefined;
  };
  return {
    firstName: nameError(firstName, t('forms.firstName.requiredText')),
    lastName: nameError(lastName, t('forms.lastName.requiredText')),
    email: !email
      ? t('forms.email.validationRequired')
      : validateEmail(email)
        ? undefined
        : mergedTranslator.t('authentication.emailInput.valid'),
  };
}

/** Tells the agent who is asking. The chat opens over this screen. */
export function PreChatScreen() {
  const customer = useAppSelector(({ userProfile }) => userProfile.personalInfo);
  const { isBusy, run } = useOneAtATime();
  const form = useFormFields<PreChatValues>(
    () => ({
      firstName: customer?.firstName ?? '',
      lastName: customer?.lastName ?? '',
      email: customer?.email ?? '',
    }),
    errorsOf,
  );
  const start = () => {
    Keyboard.dismiss();
    form.submit((values) => void run(() => startSalesforceChat(values)));
  };

  return (
    <View style={styles.screen}>
      <ScrollView
        contentContainerStyle={styles.content}
        keyboardShouldPersistTaps="handled"
        automaticallyAdjustKeyboardInsets
      >
        <Text style={styles.title} role="heading">
          {t('forms.preChat.title')}
        </Text>
        <View {...keepFieldFocused}>
          <QAVTextInput
            {...form.input('firstName', 'lastName')}
            label={mergedTranslator.t('forms.firstName.label')}
            testID="pre-chat-first-name"
          />
          <QAVTextInput
            {...form.input('lastName', 'email')}
            label={mergedTranslator.t('forms.lastName.label')}
            testID="pre-chat-last-name"
          />
          <QAVTextInput
            {...form.input('email')}
            onSubmitEditing={start}
            returnKeyType="done"
            label={mergedTranslator.t('forms.email.label')}
            testID="pre-chat-email"
          />
        </View>
        <ConsentText
          text={t('forms.preChat.consentMessage')}
          link={t('termsAndConditions.privacy.chatBotText')}
          url={t('termsAndConditions.privacy.url')}
        />
      </ScrollView>
      <BottomButton
        buttonText={t('forms.preChat.button')}
        onPressExtra={start}
        isLoading={isBusy}
        style={styles.button}
        testID="start-agent-chat"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLORS.WHITE },
  button: { marginTop: 10 },
  content: { paddingHorizontal: 16, paddingTop: 20, paddingBottom: 16 },
  title: { ...textStyles.headline, marginBottom: 20, color: COLORS.BLACK },
});
