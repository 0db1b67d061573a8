import type { StackScreenProps } from '@react-navigation/stack';
import { format } from 'date-fns/format';
import type { ReactNode } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { SCREEN_NAME } from '@/analytics/screenViews';
import { isTovrin } from '@/config/brand';
import { isCanada } from '@/config/country';
import { ACCESSIBILITY_LABELS as LABELS } from '@/constants/accessibilityLabels';
import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { KEYS } from '@/constants/navigation';
import { BottomButton } from '@/core/components/buttons/BottomButton';
import { MenuRow } from '@/core/components/buttons/MenuRow';
import { RadioButton } from '@/core/components/inputs/RadioButton';
import { LayoutScreen } from '@/core/components/layout/LayoutScreen';
import { useRemoveBottomMenu } from '@/core/components/layout/useRemoveBottomMenu';
import { Barcode } from '@/core/components/pictures/Barcode';
import { textStyles } from '@/core/components/text/textStyles';
import { birthdayOf } from '@/core/shared/DatePickerInput/birthdays';
import { LogoContainer } from '@/core/shared/LogoContainer/LogoContainer';
import { useLoadOnFocus } from '@/core/shared/useLoadOnFocus';
import { useScreenViewAnalytics } from '@/core/shared/useScreenViewAnalytics';
import { GenderOptions, type PersonalInfo } from '@/domain/customer';
import { mergedTranslator, type TextKey } from '@/localisation';
import { isFrench } from '@/localisation/locale';
import type { RouteParams } from '@/routing/routeParams';
import { succeeds } from '@/services/logged';
import { type AppThunk, useAppDispatch, useAppSelector } from '@/store';
import { fetchProfile, selectMemberBarcode, updateLanguage } from '@/store/profile/personalInfo';
import { formatPhone, validatePhoneNumber } from '@/utilities/fieldRules';

const readProfile = (): AppThunk<Promise<boolean>> => (dispatch) => succeeds(dispatch(fetchProfile()).unwrap());

/** Shows the customer's personal data, member barcode and preferred language. */
export function AccountSettingsScreen({ navigation }: StackScreenProps<RouteParams, 'AccountSettingsScreen'>) {
  const info = useAppSelector(({ userProfile }) => userProfile.personalInfo);
  const barcode = useAppSelector(selectMemberBarcode);
  useScreenViewAnalytics(SCREEN_NAME.ACCOUNT_SETTINGS);
  useRemoveBottomMenu()(navigation);
  useLoadOnFocus(readProfile);

  return (
    <LayoutScreen>
      <ScrollView bounces={false} contentContainerStyle={styles.content}>
        <LayoutScreen.Header>{mergedTranslator.t('profile.accountSettings.title')}</LayoutScreen.Header>
        {info && <PersonalCard info={info} />}
        {barcode ? (
          <Card>
            <LogoContainer width={130} height={40} containerStyle={styles.logo} />
            <Barcode value={barcode} width={CARD_WIDTH - 2 * CARD_PADDING} height={110} />
          </Card>
        ) : null}
        <MenuRow
          title={mergedTranslator.t('profile.accountManagement.button')}
          onPress={() => navigation.navigate(KEYS.DELETE_ACCOUNT)}
          testID="open-delete-account"
        />
        {info && <LanguageChoice locale={info.locale} />}
      </ScrollView>
      <BottomButton
        buttonText={mergedTranslator.t('profile.editPersonalInfoButton')}
        onPressExtra={() => navigation.navigate(KEYS.PERSONAL_INFO)}
        disabled={!info}
        testID="edit-personal-info"
      />
    </LayoutScreen>
  );
}

const Card = ({ children }: { children: ReactNode }) => <View style={styles.card}>{children}</View>;

/** The genders that are shown. Other values are hidden. */
const GENDERS: Partial<Record<GenderOptions, TextKey>> = {
  [GenderOptions.FEMALE]: 'profile.gender.female',
  [GenderOptions.MALE]: 'profile.gender.male',
  [GenderOptions.NON_BINARY]: 'profile.gender.nonBinary',
};

function PersonalCard({ info }: { info: PersonalInfo }) {
  const { firstName, lastName, phone = '', email } = info;
  const birthday = birthdayOf(info);
  const gender = isTovrin() && GENDERS[info.gender ?? GenderOptions.NO_GENDER];
  const lines = [
    firstName.trim() && `${firstName} ${lastName}`,
    validatePhoneNumber(phone) ? formatPhone(phone) : phone.trim(),
    email,
    birthday && format(birthday, isFrench() ? 'dd-MM-yyyy' : 'MM-dd-yyyy'),
    gender && mergedTranslator.t(gender),
  ];
  return (
    <Card>
      {lines.map((line, index) =>
        line ? (
          <Text key={index} style={[styles.line, index === 0 && styles.name]}>
            {line}
          </Text>
        ) : null,
      )}
    </Card>
  );
}

function LanguageChoice({ locale }: Pick<PersonalInfo, 'locale'>) {
  const dispatch = useAppDispatch();
  const title = mergedTranslator.t('profile.preferedLangauge');
  return (
    <View style={styles.languages} role="radiogroup" accessibilityLabel={title}>
      <Text style={styles.subtitle} role="heading">
        {title}
      </Text>
      <View style={styles.choices}>
        <RadioButton
          text={mergedTranslator.t('profile.english')}
          isSelected={locale === 'en_CA' || locale === 'en_US'}
          onPress={() => void dispatch(updateLanguage(isCanada() ? 'en_CA' : 'en_US'))}
          mainContainerStyle={styles.choice}
          testID={LABELS.PROFILE_ENGLISH_RADIO_BUTTON}
        />
        <RadioButton
          text={mergedTranslator.t('profile.french')}
          isSelected={locale === 'fr_CA'}
          onPress={() => void dispatch(updateLanguage('fr_CA'))}
          mainContainerStyle={styles.choice}
          testID={LABELS.PROFILE_FRENCH_RADIO_BUTTON}
        />
      </View>
    </View>
  );
}

const MARGIN = DEVICE_WIDTH * 0.04;
const CARD_WIDTH = DEVICE_WIDTH - 2 * MARGIN;
const CARD_PADDING = 16;

const styles = StyleSheet.create({
  content: { paddingBottom: 24 },
  card: {
    gap: 4,
    marginTop: 12,
    marginHorizontal: MARGIN,
    padding: CARD_PADDING,
    borderWidth: 1,
    borderColor: COLORS.MERCURY_GRAY,
    borderRadius: 4,
    backgroundColor: COLORS.WHITE,
  },
  line: { ...textStyles.body, color: COLORS.BLACK },
  name: { ...textStyles.leadStrong, marginBottom: 4 },
  logo: { marginBottom: 8 },
  languages: { marginTop: 24, marginHorizontal: MARGIN },
  subtitle: { ...textStyles.leadStrong, color: COLORS.BLACK },
  choices: { flexDirection: 'row', flexWrap: 'wrap', columnGap: 24, marginTop: 8 },
  choice: { minWidth: 130 },
});
