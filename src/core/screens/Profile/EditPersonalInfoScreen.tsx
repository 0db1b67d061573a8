import type { StackScreenProps } from '@react-navigation/stack';
import { format } from 'date-fns/format';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ACCESSIBILITY_LABELS as LABELS } from '@/constants/accessibilityLabels';
import { QAVInputWithIcons } from '@/core/components/inputs/QAVInputWithIcons';
import { useRemoveBottomMenu } from '@/core/components/layout/useRemoveBottomMenu';
import { birthdayBounds, birthdayOf } from '@/core/shared/DatePickerInput/birthdays';
import { DatePickerInput } from '@/core/shared/DatePickerInput/DatePickerInput';
import { FormPage } from '@/core/shared/FormPage';
import { type FieldErrors, useFormFields } from '@/core/shared/useFormFields';
import { useOneAtATime } from '@/core/shared/useOneAtATime';
import type { PersonalInfo } from '@/domain/customer';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { succeeds } from '@/services/logged';
import { useAppDispatch, useAppSelector } from '@/store';
import { updateUserContactProfile } from '@/store/authentication/AuthenticationSlice';
import { fetchProfile } from '@/store/profile/personalInfo';
import { withErrorToast } from '@/store/requests';
import { ToastReset } from '@/store/toasts';
import { MAX_NAME_LENGTH, validatePhoneNumber } from '@/utilities/fieldRules';

interface Values {
  firstName: string;
  lastName: string;
  phone: string;
  email: string;
  birthday?: Date;
}

const storedValues = (info: PersonalInfo | undefined): Values => ({
  firstName: info?.firstName ?? '',
  lastName: info?.lastName ?? '',
  phone: info?.phone ?? '',
  email: info?.email ?? '',
  birthday: info && birthdayOf(info),
});

function nameError(field: 'firstName' | 'lastName', name: string): string | undefined {
  if (!name.trim()) return mergedTranslator.t(`forms.${field}.requiredText`);
  return name.length > MAX_NAME_LENGTH ? mergedTranslator.t(`forms.${field}.nameLength`) : undefined;
}

/** Validates the phone number. The stored number is accepted even if it is a foreign one. */
function phoneError(phone: string, stored: string | undefined): string | undefined {
  if (!phone) return mergedTranslator.t('forms.phone.requiredText');
  return phone === stored || validatePhoneNumber(phone) ? undefined : mergedTranslator.t('forms.phone.format');
}

const errorsOf = ({ firstName, lastName, phone, birthday }: Values, info?: PersonalInfo): FieldErrors<Values> => ({
  firstName: nameError('firstName', firstName),
  lastName: nameError('lastName', lastName),
  phone: phoneError(phone, info?.phone),
  birthday: birthday ? undefined : mergedTranslator.t('forms.birthday.requiredText'),
});

/** The form for name, phone number and birthday. The e-mail address identifies the account and can't be changed. */
export function EditPersonalInfoScreen({ navigation }: StackScreenProps<RouteParams, 'EditPersonalInfoScreen'>) {
  const dispatch = useAppDispatch();
  const info = useAppSelector(({ userProfile }) => userProfile.personalInfo);
  const [{ earliest, latest }] = useState(() => birthdayBounds());
  const form = useFormFields(
    () => storedValues(info),
    (values) => errorsOf(values, info),
  );
  const { isBusy, run } = useOneAtATime();
  // Hide the tab bar here too: a link can open this screen without the screen that normally hides the bar.
  useRemoveBottomMenu()(navigation);

  const save = async ({ firstName, lastName, phone, birthday = latest }: Values) => {
    // Remove the error toast of an earlier attempt: it could still be visible after this attempt succeeds.
    dispatch(ToastReset());
    const profile = {
      FirstName: firstName,
      LastName: lastName,
      Birthdate: format(birthday, 'yyyy-MM-dd'),
      MobilePhone: phone,
    };
    const update = () => dispatch(updateUserContactProfile(profile)).unwrap();
    if (!(await succeeds(withErrorToast(dispatch, 'EditPersonalInfo', 'update', update)))) return;
    // Reload the profile, because the screen below still shows the old values.
    await dispatch(fetchProfile());
    if (navigation.isFocused()) navigation.goBack();
  };

  return (
    <FormPage
      title={mergedTranslator.t('forms.editPersonalInfo.title')}
      buttonText={mergedTranslator.t('profile.personalInfo.updateBtn')}
      onPressExtra={() => form.submit((values) => void run(() => save(values)))}
      disabled={isBusy}
      testID={LABELS.PROFILE_UPDATE_PROFILE}
    >
      <View style={styles.fields}>
        <QAVInputWithIcons
          {...form.input('firstName', 'lastName')}
          label={mergedTranslator.t('forms.firstName.label')}
          testID={LABELS.PROFILE_FIRST_NAME_INPUT}
        />
        <QAVInputWithIcons
          {...form.input('lastName', 'phone')}
          label={mergedTranslator.t('forms.lastName.label')}
          testID={LABELS.PROFILE_LAST_NAME_INPUT}
        />
        <QAVInputWithIcons
          {...form.input('phone', 'birthday')}
          label={mergedTranslator.t('forms.phone.label')}
          testID={LABELS.PROFILE_PHONE_INPUT}
        />
        <QAVInputWithIcons {...form.input('email')} label={mergedTranslator.t('forms.email.label')} disabled />
        <DatePickerInput
          {...form.input('birthday')}
          minDate={earliest}
          maxDate={latest}
          placeholder=""
          label={mergedTranslator.t('forms.birthday.label')}
          testID={LABELS.PROFILE_BIRTHDAY_INPUT}
          pickerTestID={LABELS.PROFILE_BIRTHDAY_SELECTOR}
        />
      </View>
    </FormPage>
  );
}

const styles = StyleSheet.create({ fields: { gap: 14 } });
