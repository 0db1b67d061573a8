import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH, fontFamilyGlobalBold } from '@/constants/device';
import { LinkText } from '@/core/components/text/LinkText';
import { textStyles } from '@/core/components/text/textStyles';
import { type ConsentProps, QAVCheckbox } from '@/core/shared/QAVCheckbox';
import { mergedTranslator } from '@/localisation';
import { getExternalLink } from '@/utilities/webAddresses';

/** Consent to the loyalty programme's terms and the web site's privacy policy. Required for registration. */
export function TermsAndConditionsCheckBox(props: ConsentProps) {
  const texts = {
    start: mergedTranslator.t('termsAndConditions.termsAndConditionsPart1'),
    terms: mergedTranslator.t('termsAndConditions.terms.text'),
    middle: mergedTranslator.t('termsAndConditions.termsAndConditionsPart2'),
    privacy: mergedTranslator.t('termsAndConditions.privacy.text'),
    end: mergedTranslator.t('termsAndConditions.termsAndConditionsPart4'),
  };
  return (
    <QAVCheckbox
      {...props}
      textSingle={
        <>
          {texts.start}
          <LinkText text={texts.terms} url={mergedTranslator.t('termsAndConditions.terms.url')} />
          {texts.middle}
          <LinkText text={texts.privacy} url={mergedTranslator.t('termsAndConditions.privacy.url')} />
          {texts.end}
        </>
      }
      hasLinks
      accessibilityLabel={Object.values(texts).join('')}
    />
  );
}

/** Optional consent to the brand's marketing e-mails. */
export function ElectronicMessageCheckBox(props: ConsentProps) {
  const start = mergedTranslator.t('electronicMessage.electronicMessageDescription');
  const reward = mergedTranslator.t('electronicMessage.electronicMessageDescription2');
  const end = mergedTranslator.t('electronicMessage.electronicMessageDescription3');
  return (
    <QAVCheckbox
      {...props}
      textSingle={
        <>
          {start}
          <Text style={styles.strong}>{reward}</Text>
          {end}
        </>
      }
      accessibilityLabel={start + reward + end}
    />
  );
}

interface SocialTermsProps {
  isJoining: boolean;
  containerStyle?: StyleProp<TextStyle>;
  /** Applied to the text and to the links in it. */
  textStyle?: StyleProp<TextStyle>;
}

/** Legal notice for signing in or registering through a social network. */
export function SocialMediaTermAndConditions({ isJoining, containerStyle, textStyle }: SocialTermsProps) {
  return (
    <Text style={[styles.socialTerms, containerStyle, textStyle]}>
      {mergedTranslator.t('landing.signup.socialLoginTermsAndConditionsFirst')}
      <LinkText
        text={mergedTranslator.t('landing.signup.termsAndConditions')}
        url={getExternalLink('TERMS_AND_CONDITIONS')}
        style={[styles.socialLink, textStyle]}
      />
      {mergedTranslator.t(
        isJoining ? 'landing.signup.termsPrivacySecondShort' : 'landing.signup.socialLoginTermsAndConditionsSecond',
      )}
      <LinkText
        text={mergedTranslator.t('landing.signup.privacyPolicy')}
        url={getExternalLink('PRIVACY_POLICY')}
        style={[styles.socialLink, textStyle]}
      />
    </Text>
  );
}

const styles = StyleSheet.create({
  strong: { fontFamily: fontFamilyGlobalBold },
  socialTerms: {
    alignSelf: 'center',
    width: DEVICE_WIDTH * 0.8,
    marginTop: 18,
    color: COLORS.SCORPION_GRAY,
    ...textStyles.small,
    textAlign: 'center',
  },
  socialLink: { color: COLORS.SCORPION_GRAY },
});
