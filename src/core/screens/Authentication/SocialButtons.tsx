import { StyleSheet, Text, View } from 'react-native';

import { isTovrin } from '@/config/brand';
import { FeatureFlags, isFeatureActive } from '@/config/featureFlags';
import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH, isAndroid } from '@/constants/device';
import { TEST_IDS } from '@/constants/testIds';
import { QAVButtonWithIcon } from '@/core/components/buttons/QAVButtonWithIcon';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';
import { getAppInfo, SF_SSO_PROVIDER, type SocialProvider } from '@/services/authentication/socialSignIn';
import { useAppSelector } from '@/store';

import { AppleLogoIcon, FacebookLogoIcon, GoogleLogoIcon } from './socialLogos';

const { AUTH_SCREEN } = TEST_IDS;

const NETWORKS = [
  { name: 'Apple', key: 'APPLE', logo: <AppleLogoIcon />, testID: AUTH_SCREEN.APPLEID_SIGN_IN_OR_SIGN_UP },
  { name: 'Facebook', key: 'FACEBOOK', logo: <FacebookLogoIcon />, testID: AUTH_SCREEN.FACEBOOK_SIGN_IN_OR_SIGN_UP },
  { name: 'Google', key: 'GOOGLE', logo: <GoogleLogoIcon />, testID: AUTH_SCREEN.GOOGLE_SIGN_IN_OR_SIGN_UP },
] as const;

interface SocialButtonsProps {
  onPress: (choice: { provider: SocialProvider; appInfo: string }) => void;
}

/** Buttons for social networks. Sign-in and registration send the same request. */
export function SocialButtons({ onPress }: SocialButtonsProps) {
  const hasGoogle = useAppSelector(({ featureFlags }) =>
    isFeatureActive(featureFlags, isAndroid() ? FeatureFlags.GoogleLoginAndroid : FeatureFlags.GoogleLogin),
  );
  const networks = NETWORKS.filter(({ key }) => key !== 'GOOGLE' || hasGoogle);
  const brand = isTovrin() ? 'TOVRIN' : 'KESTRINE';
  const separator = mergedTranslator.t('authentication.orSeparator');

  return (
    <>
      <View style={styles.separator}>
        <View style={styles.line} />
        <Text style={styles.separatorText}>{separator}</Text>
        <View style={styles.line} />
      </View>
      <View style={styles.row}>
        {networks.map(({ name, key, logo, testID }) => (
          <QAVButtonWithIcon
            key={key}
            variant="outline"
            icon={{ component: logo }}
            onPress={() =>
              onPress({
                provider: SF_SSO_PROVIDER[`${brand}_${key}`],
                appInfo: getAppInfo()[key],
              })
            }
            accessibilityLabel={`${separator} ${name}`}
            testID={testID}
            containerStyle={[styles.button, { width: DEVICE_WIDTH * (hasGoogle ? 0.26 : 0.42) }]}
          />
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  separator: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 12, marginVertical: 10 },
  line: { width: 44, height: 1, backgroundColor: COLORS.ALTO_GRAY },
  separatorText: { ...textStyles.small, color: COLORS.SCORPION_GRAY },
  row: { flexDirection: 'row', justifyContent: 'space-between' },
  button: {
    minHeight: DEVICE_HEIGHT * 0.05,
    marginVertical: 4,
    borderColor: COLORS.LIGHT_GRAY,
  },
});
