/*
 * Collects optional profile data from a new member and saves what was filled in. The form starts
 * with the values of the stored profile, and on submission `contactFields` turns them into the
 * fields of the update. Saving and skipping both lead to the next step through `moveOn`, while
 * closing leaves the onboarding. The same `latest` date limits the picker and stands for a missing
 * birthday, so the picker and the save must use one shared value.
 */
import type { StackScreenProps } from '@react-navigation/stack';
import { format } from 'date-fns/format';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { analyticsFormStepsEvent, SCREEN_NAME, STEPS, TRACKED_FORMS } from '@/analytics/screenViews';
import { isCanada } from '@/config/country';
import { NAV } from '@/constants/navigation';
import { TEST_IDS } from '@/constants/testIds';
import { QAVInputWithIcons } from '@/core/components/inputs/QAVInputWithIcons';
import { textStyles } from '@/core/components/text/textStyles';
import { birthdayBounds, birthdayOf } from '@/core/shared/DatePickerInput/birthdays';
import { DatePickerInput } from '@/core/shared/DatePickerInput/DatePickerInput';
import { type FieldErrors, useFormFields } from '@/core/shared/useFormFields';
import { useScreenViewAnalytics } from '@/core/shared/useScreenViewAnalytics';
import type { PersonalInfo } from '@/domain/customer';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { logged, succeeds } from '@/services/logged';
import { useAppDispatch, useAppSelector } from '@/store';
import { type ContactFields, updateUserContactProfile } from '@/store/authentication/AuthenticationSlice';
import { raiseConfirmEmailPopup } from '@/store/authentication/raiseConfirmEmailPopup';
import { isPostalCode, MAX_NAME_LENGTH } from '@/utilities/fieldRules';

import { OnboardingStep } from './OnboardingStep';

interface ProfileValues {
  firstName?: string;
  lastName?: string;
  birthday?: Date;
  zipcode: string;
}

/**
 * Works without a profile too: the names and the birthday are then undefined and the postal code
 * is empty. Names are trimmed, so that stray spaces in the profile neither appear in the fields
 * nor count towards the maximum length.
 */
const storedValues = (info: PersonalInfo | undefined): ProfileValues => ({
  firstName: info?.firstName?.trim(),
  lastName: info?.lastName?.trim(),
  birthday: info && birthdayOf(info),
  zipcode: info?.postalCode ?? '',
});

function zipcodeError(zipcode: string): string | undefined {
  // The field is optional, so an empty one is no error.
  if (!zipcode || isPostalCode(zipcode)) return undefined;
  return mergedTranslator.t(isCanada() ? 'forms.postalCode.format' : 'forms.zipcode.format');
}

/**
 * A name of exactly `MAX_NAME_LENGTH` characters is still accepted. The default value makes a
 * missing name count as length 0.
 */
const isTooLong = (name = ''): boolean => name.length > MAX_NAME_LENGTH;

/**
 * There is no rule for the birthday, because the picker gets the permitted range as `minDate` and
 * `maxDate`.
 */
const profileErrors = ({ firstName, lastName, zipcode }: ProfileValues): FieldErrors<ProfileValues> => ({
  firstName: isTooLong(firstName) ? mergedTranslator.t('forms.firstName.nameLength') : undefined,
  lastName: isTooLong(lastName) ? mergedTranslator.t('forms.lastName.nameLength') : undefined,
  zipcode: zipcodeError(zipcode),
});

/**
 * Formats in local time. `toISOString` would convert to UTC first, and east of Greenwich, local
 * midnight on May 1st would become April 30th.
 */
const dayOf = (date: Date): string => format(date, 'yyyy-MM-dd');

/** Returns only the filled-in fields: an empty field must not overwrite the stored value. */
function contactFields({ firstName, lastName, birthday, zipcode }: ProfileValues, noBirthday: Date): ContactFields {
  // Spreading a falsy value adds nothing, so the key itself is absent. With the first name 'Ana'
  // and all else empty, the result is just `{ FirstName: 'Ana' }`. The birthday is compared as a
  // formatted day, because two Date objects are never equal by identity and may differ in their
  // time.
  return {
    ...(firstName && { FirstName: firstName }),
    ...(lastName && { LastName: lastName }),
    ...(birthday && dayOf(birthday) !== dayOf(noBirthday) && { Birthdate: dayOf(birthday) }),
    ...(zipcode && { MailingPostalCode: zipcode }),
  };
}

const IDS = TEST_IDS.ONBOARDING_PERSONAL_INFO_FORM;

/** Asks a new member for name, birthday and postal code, all of them optional. */
export function OnboardingPersonalInfo({
  navigation,
  route,
}: StackScreenProps<RouteParams, 'OnboardingPersonalInfoScreen'>) {
  // The screen can be opened without parameters, in which case it counts as part of the normal
  // onboarding.
  const parentScreen = route.params?.parentScreen;
  const dispatch = useAppDispatch();
  const personalInfo = useAppSelector(({ userProfile }) => userProfile.personalInfo);
  // The latest selectable date also means "no birthday". Compute it only once: if it changed at midnight, the previous
  // date would become a real birthday.
  const [{ earliest, latest }] = useState(() => birthdayBounds());
  const form = useFormFields(() => storedValues(personalInfo), profileErrors);
  const [error, setError] = useState('');
  useScreenViewAnalytics(SCREEN_NAME.PARVELA_ONBOARDING_PROFILE);

  // Used for skipping as well as after saving. It doesn't raise the e-mail popup: in the normal
  // onboarding, the phone step does so when it ends.
  const moveOn = () => {
    // Clear the error. Otherwise it would still be visible when the customer comes back from the next step.
    setError('');
    // Customers who came from the loyalty tab go to the main tabs and aren't asked for a phone
    // number. All others continue with the phone step.
    navigation.navigate(parentScreen === NAV.TABS.LOYALTY ? NAV.STACKS.MAIN_TAB_STACK : NAV.MODALS.ADD_PHONE);
  };

  const save = async (values: ProfileValues) => {
    // `unwrap` makes a rejected update throw, which `succeeds` reports as false. The entries stay
    // in the form, so the customer can try again.
    const isSaved = await succeeds(
      logged('ALMOST THERE SCREEN', 'Error onSubmit updating profile', () =>
        dispatch(updateUserContactProfile(contactFields(values, latest))).unwrap(),
      ),
    );
    if (!isSaved) {
      setError(mergedTranslator.t('global.error.errorMessage'));
      return;
    }
    moveOn();
    // Counts the step as complete only after a successful save. Skipping calls `moveOn` directly
    // and so isn't counted.
    analyticsFormStepsEvent(TRACKED_FORMS.ONBOARDING_PERSONAL_INFO_FORM, STEPS.COMPLETE);
  };

  // Leaves out the phone step, which would otherwise raise the e-mail popup, so it has to be
  // raised here.
  const close = () => {
    dispatch(raiseConfirmEmailPopup());
    navigation.navigate(NAV.STACKS.MAIN_TAB_STACK);
  };

  // The second argument of `form.input` names the following field, so the calls have to match the
  // order on the screen: first name, last name, birthday. An unchanged form can't be saved, which
  // leaves skipping or closing to a member who has nothing to add.
  return (
    <OnboardingStep
      title={mergedTranslator.t('onboarding.profileForm.title')}
      description={
        <>
          {mergedTranslator.t('onboarding.profileForm.description1')}
          <Text style={textStyles.italic}>{mergedTranslator.t('onboarding.profileForm.description2')}</Text>
          {mergedTranslator.t('onboarding.profileForm.description3')}
        </>
      }
      continueText={mergedTranslator.t('onboarding.profileForm.continue')}
      onContinue={() => form.submit((values) => void save(values))}
      isDisabled={!form.isChanged || !form.isValid}
      continueTestID={IDS.BUTTON_SAVE}
      error={error}
      skipText={mergedTranslator.t('onboarding.profileForm.skip')}
      onSkip={moveOn}
      skipTestID={IDS.COMPLETE_LATER_LINK}
      onClose={close}
    >
      <View style={styles.fields}>
        <QAVInputWithIcons
          {...form.input('firstName', 'lastName')}
          placeholder={mergedTranslator.t('forms.firstName.label')}
          testID={IDS.INPUT_FIRST_NAME}
        />
        <QAVInputWithIcons
          {...form.input('lastName', 'birthday')}
          placeholder={mergedTranslator.t('forms.lastName.label')}
          testID={IDS.INPUT_LAST_NAME}
        />
        <DatePickerInput
          {...form.input('birthday')}
          minDate={earliest}
          maxDate={latest}
          placeholder={mergedTranslator.t('forms.birthday.label')}
          testID={IDS.INPUT_DATEPICKER_BIRTHDAY}
          pickerTestID={IDS.DATEPICKER_BIRTHDAY}
          confirmTestID={IDS.DATEPICKER_BIRTHDAY_SELECT_BUTTON}
        />
        <QAVInputWithIcons
          {...form.input('zipcode')}
          placeholder={mergedTranslator.t(isCanada() ? 'forms.postalCode.label' : 'forms.zipcode.label')}
          testID={IDS.INPUT_ZIPCODE_POSTALCODE}
        />
      </View>
    </OnboardingStep>
  );
}

const styles = StyleSheet.create({ fields: { gap: 12 } });
