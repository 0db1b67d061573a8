import type { StackScreenProps } from '@react-navigation/stack';

import { HELP_WITH_OPTIONS } from '@/constants/forms';
import { KEYS } from '@/constants/navigation';
import { QAVSelectOptions } from '@/core/components/inputs/QAVSelectOptions';
import { QAVTextInput } from '@/core/components/inputs/QAVTextInput';
import { useRemoveBottomMenu } from '@/core/components/layout/useRemoveBottomMenu';
import { FormPage } from '@/core/shared/FormPage';
import { useFormFields } from '@/core/shared/useFormFields';
import { useOneAtATime } from '@/core/shared/useOneAtATime';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { type ContactValues, sendContactUsForm } from '@/services/help/contactForm';
import { useAppDispatch, useAppSelector } from '@/store';
import { addToast, ToastReset } from '@/store/toasts';

import { ConsentText } from './ConsentText';
import { contactErrors, LONGEST_ORDER_NUMBER } from './contactErrors';

const TOPICS = {
  modifyOrder: HELP_WITH_OPTIONS.MODIFY_EXISTING_ORDER,
  orderIssue: HELP_WITH_OPTIONS.ORDER_ISSUE,
  returnInquiry: HELP_WITH_OPTIONS.RETURN_INQUIRY,
  refundInquiry: HELP_WITH_OPTIONS.REFUND_INQUIRY,
  trackingInquiry: HELP_WITH_OPTIONS.TRACKING_INQUIRY,
  feedbackExperience: HELP_WITH_OPTIONS.FEEDBACK,
  other: HELP_WITH_OPTIONS.OTHER,
} as const;

const topics = () =>
  (Object.keys(TOPICS) as (keyof typeof TOPICS)[]).map((name) => ({
    value: TOPICS[name],
    label: mergedTranslator.t(`forms.helpWith.options.${name}`),
  }));

/** The contact form for customer service. */
export function ContactUsForm({ navigation }: StackScreenProps<RouteParams, 'ContactUs'>) {
  useRemoveBottomMenu()(navigation);
  const dispatch = useAppDispatch();
  const customer = useAppSelector(({ userProfile }) => userProfile.personalInfo);
  const { isBusy, run } = useOneAtATime();
  const form = useFormFields<ContactValues>(
    () => ({
      firstName: customer?.firstName ?? '',
      lastName: customer?.lastName ?? '',
      phone: customer?.phone ?? '',
      email: customer?.email ?? '',
      orderNumber: '',
      helpWith: '',
      comments: '',
    }),
    (values) => contactErrors(values, customer?.phone),
  );

  const send = async (values: ContactValues) => {
    // Remove the error toast of an earlier attempt. Otherwise it would cover the confirmation.
    dispatch(ToastReset());
    try {
      await sendContactUsForm(values);
    } catch (error) {
      dispatch(addToast('Contact Us Form', mergedTranslator.t('toasts.ContactUsForm.send'), error));
      return;
    }
    // The customer may have left the screen while the request was running.
    if (navigation.isFocused()) navigation.navigate(KEYS.CONTACT_US_CONFIRMATION);
  };

  const field = (name: Exclude<keyof ContactValues, 'helpWith'>, next?: keyof ContactValues) => ({
    ...form.input(name, next),
    label: mergedTranslator.t(`forms.${name}.label`),
    testID: `contact-${name}`,
  });
  const topicLabel = mergedTranslator.t('forms.helpWith.label');

  return (
    <FormPage
      title={mergedTranslator.t('forms.contactUs.title')}
      footnote={
        <ConsentText
          text={mergedTranslator.t('forms.contactUs.consentMessage')}
          link={mergedTranslator.t('termsAndConditions.privacy.text')}
          url={mergedTranslator.t('termsAndConditions.privacy.url')}
        />
      }
      buttonText={mergedTranslator.t('forms.contactUs.button')}
      onPressExtra={() => form.submit((values) => void run(() => send(values)))}
      isLoading={isBusy}
      testID="send-contact"
    >
      <QAVTextInput {...field('firstName', 'lastName')} />
      <QAVTextInput {...field('lastName', 'phone')} />
      <QAVTextInput {...field('phone', 'email')} />
      <QAVTextInput {...field('email', 'orderNumber')} />
      <QAVTextInput {...field('orderNumber', 'comments')} keyboardType="numeric" maxLength={LONGEST_ORDER_NUMBER} />
      <QAVSelectOptions
        {...form.input('helpWith')}
        options={topics()}
        dropdownDirection="TOP"
        placeholder={topicLabel}
        accessibilityLabel={topicLabel}
        testID="contact-topic"
      />
      <QAVTextInput {...field('comments')} numberOfLines={5} />
    </FormPage>
  );
}
