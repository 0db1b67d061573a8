import { Text, View } from 'react-native';

import halcyraLogo from '@/assets/loyalty/halcyraLogo.gif';
import joinKestrine from '@/assets/loyalty/loyalty_kst_img.png';
import joinKestrineFrench from '@/assets/loyalty/loyalty_kst_img_fr.png';
import joinTovrin from '@/assets/loyalty/loyalty_tov_img.png';
import joinTovrinFrench from '@/assets/loyalty/loyalty_tov_img_fr.png';
import { isTovrin } from '@/config/brand';
import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { QAVButtonWithIcon } from '@/core/components/buttons/QAVButtonWithIcon';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { isTallWindow } from '@/core/components/layout/tabBarStyles';
import { AppImage } from '@/core/components/pictures/AppImage';
import { FittingText } from '@/core/components/text/FittingText';
import { PressableLinkText } from '@/core/components/text/PressableLinkText';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';
import { isFrench } from '@/localisation/locale';

import { LineIcon } from './LineIcon';

interface BecomeAMemberProps {
  onPressJoin: () => void;
  onPressSignIn: () => void;
}

const STEPS = [
  { icon: 'coins', text: 'earnPoints' },
  { icon: 'openLock', text: 'unlockBenefits' },
  { icon: 'plusDisc', text: 'redeemPoints' },
] as const;

function getPicture() {
  if (isTovrin()) return isFrench() ? joinTovrinFrench : joinTovrin;
  return isFrench() ? joinKestrineFrench : joinKestrine;
}

/** Shows guests what they get when they join the rewards programme. */
export const BecomeAMember = ({ onPressJoin, onPressSignIn }: BecomeAMemberProps) => (
  <View style={styles.section}>
    <View style={styles.invitation}>
      <View style={styles.frame}>
        <AppImage source={getPicture()} style={styles.picture} />
      </View>
      {isTovrin() && <AppImage source={halcyraLogo} style={styles.logo} contentFit="contain" />}
      <AuthButtons onPressJoin={onPressJoin} onPressSignIn={onPressSignIn} />
    </View>
    <View style={styles.steps}>
      <Text role="heading" style={styles.title}>
        {mergedTranslator.t('profile.loyalty.howItWorks')}
      </Text>
      {STEPS.map(({ icon, text }) => (
        <View key={text} style={styles.step}>
          <LineIcon name={icon} size={40} />
          <Text style={styles.stepTitle}>{mergedTranslator.t(`profile.loyalty.earnPointsSubtitles.${text}`)}</Text>
          <Text style={styles.stepText}>
            {mergedTranslator.t(`profile.loyalty.earnPointsSubtitles.${text}Content`)}
          </Text>
        </View>
      ))}
    </View>
    <View style={styles.rates}>
      <EarnRedeemPointsSection title="earnPoints" text="dollarToPointsCalc" />
      <View style={styles.line} />
      <EarnRedeemPointsSection title="redeemPoints" text="pointsToDollarCalc" />
    </View>
  </View>
);

const AuthButtons = ({ onPressJoin, onPressSignIn }: BecomeAMemberProps) => (
  <View style={styles.buttons}>
    <QAVButtonWithIcon
      variant="outline"
      label={mergedTranslator.t('profile.loyalty.joinHalcyraTitle')}
      onPress={onPressJoin}
      numberOfLines={2}
      containerStyle={styles.join}
      labelStyle={styles.joinLabel}
      testID="loyalty-join"
    />
    <PressableLinkText
      text={mergedTranslator.t('profile.loyalty.signIn')}
      onPress={onPressSignIn}
      textStyle={styles.signIn}
      testID="loyalty-sign-in"
    />
  </View>
);

interface EarnRedeemPointsSectionProps {
  title: 'earnPoints' | 'redeemPoints';
  text: 'dollarToPointsCalc' | 'pointsToDollarCalc';
}

const EarnRedeemPointsSection = ({ title, text }: EarnRedeemPointsSectionProps) => (
  <View style={styles.rate}>
    <View style={styles.rateTitle}>
      {isTovrin() && <LineIcon name="arrow" size={26} color={COLORS.WHITE} />}
      <FittingText style={styles.rateName}>{mergedTranslator.t(`profile.loyalty.${title}`)}</FittingText>
    </View>
    <Text style={styles.rateText}>{mergedTranslator.t(`profile.loyalty.${text}`)}</Text>
  </View>
);

const ink = { color: COLORS.BRAND_PRIMARY_BLACK, textAlign: 'center' } as const;
const onBand = { color: COLORS.BLACK, textAlign: 'center' } as const;
const capitals = { textTransform: 'uppercase' } as const;

const styles = BrandStyleSheet.create({
  section: { alignSelf: 'stretch' },
  invitation: {
    alignItems: 'center',
    backgroundColor: COLORS.LIGHT_PASTEL,
    // On short phones, show the buttons above the picture. Below it, the tab bar would cover them.
    kestrine: { flexDirection: isTallWindow ? 'column' : 'column-reverse' },
    tovrin: { backgroundColor: COLORS.HOLLYWOOD_CERISE_PINK_2 },
  },
  // Crops the picture, so that the buttons stay above the tab bar.
  frame: {
    overflow: 'hidden',
    kestrine: { maxHeight: DEVICE_HEIGHT * 0.38 },
    tovrin: { maxHeight: DEVICE_HEIGHT * 0.57 },
  },
  picture: { width: DEVICE_WIDTH, height: DEVICE_WIDTH / 0.8125, kestrine: { marginTop: -DEVICE_WIDTH * 0.08 } },
  logo: {
    position: 'absolute',
    top: DEVICE_WIDTH * 0.48,
    width: DEVICE_WIDTH * 0.9,
    height: DEVICE_WIDTH * 0.169,
  },
  buttons: {
    alignItems: 'center',
    gap: 8,
    paddingVertical: 20,
    tovrin: { position: 'absolute', bottom: 0 },
  },
  join: {
    width: DEVICE_WIDTH * 0.7,
    marginVertical: 0,
    backgroundColor: COLORS.LIGHT_PASTEL,
    tovrin: { borderColor: COLORS.WHITE, backgroundColor: COLORS.WHITE },
  },
  joinLabel: { ...textStyles.leadStrong, color: COLORS.BLACK, tovrin: capitals },
  signIn: { ...textStyles.body, paddingVertical: 8, color: COLORS.BLACK, tovrin: { ...capitals, color: COLORS.WHITE } },
  steps: { alignItems: 'center', gap: 32, paddingVertical: DEVICE_HEIGHT * 0.05 },
  title: { ...textStyles.headline, ...ink, tovrin: capitals },
  step: { alignItems: 'center', gap: 8, width: DEVICE_WIDTH * 0.7 },
  stepTitle: { ...textStyles.leadStrong, ...ink, tovrin: capitals },
  stepText: { ...textStyles.body, ...ink },
  rates: {
    alignItems: 'center',
    gap: 24,
    paddingHorizontal: DEVICE_WIDTH * 0.05,
    paddingVertical: 32,
    backgroundColor: COLORS.LIGHT_PASTEL,
    tovrin: { backgroundColor: COLORS.DARK_METAL_GREY },
  },
  line: {
    width: DEVICE_WIDTH * 0.55,
    height: 1,
    backgroundColor: COLORS.BLACK,
    tovrin: { backgroundColor: COLORS.WHITE },
  },
  rate: { alignItems: 'center', gap: 6 },
  rateTitle: { flexDirection: 'row', alignItems: 'center', gap: DEVICE_WIDTH * 0.03 },
  rateName: { ...textStyles.heading, ...onBand, flexShrink: 1, tovrin: { ...capitals, color: COLORS.WHITE } },
  rateText: { ...textStyles.lead, ...onBand, tovrin: { color: COLORS.WHITE } },
});
