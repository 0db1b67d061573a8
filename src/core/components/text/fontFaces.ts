import azoRegular from '@/assets/fonts/Figtree-Regular.ttf';
import azoBold from '@/assets/fonts/Figtree-SemiBold.ttf';
import bold from '@/assets/fonts/InterTight-Bold.ttf';
import boldItalic from '@/assets/fonts/InterTight-BoldItalic.ttf';
import italic from '@/assets/fonts/InterTight-Italic.ttf';
import medium from '@/assets/fonts/InterTight-Medium.ttf';
import regular from '@/assets/fonts/InterTight-Regular.ttf';
import * as names from '@/constants/device';

/**
 * The styles use the names of commercial font families. Until those fonts are licensed for the app, open fonts with
 * similar proportions are registered under the same names. To switch, only replace the files here.
 */
export const FONT_FACES: Readonly<Record<string, number>> = {
  [names.fontFamilyGlobal]: regular,
  [names.fontFamilyGlobalRegular]: regular,
  [names.fontFamilyGlobalMedium]: medium,
  [names.fontFamilyGlobalBold]: bold,
  [names.fontFamilyGlobalItalic]: italic,
  [names.fontFamilyGlobalBoldItalic]: boldItalic,

  [names.fontFamilyHelvetica55]: regular,
  [names.fontFamilyHelvetica65]: medium,
  [names.fontFamilyHelvetica75]: bold,
  [names.fontFamilyHelvetica77]: bold,
  [names.fontFamilyHelveticaIt]: italic,
  helveticaneue: regular,
  helveticaneue_Bold: bold,
  HelveticaNeue: regular,
  'HelveticaNeue-Light': regular,
  'HelveticaNeue-Medium': medium,
  'HelveticaNeue-Bold': bold,
  'SFProText-Regular': regular,
  'SFProText-Medium': medium,

  'Azo Sans': azoRegular,
  'Azo Sans Medium': azoBold,
  [names.fontFamilyAzoSansLight300]: azoRegular,
  [names.fontFamilyAzoSansRegular400]: azoRegular,
  [names.fontFamilyAzoSansMedium600]: azoBold,
  [names.fontFamilyAzoSansBold700]: azoBold,
  [names.fontFamilyAzoSansIt400]: azoRegular,
};

/** The heavier weights of some font families, for browsers, which select the weight by `fontWeight`. */
export const HEAVIER_FACES: readonly { family: string; weight: string; file: number }[] = [
  ...[names.fontFamilyGlobal, 'HelveticaNeue', 'helveticaneue'].flatMap((family) => [
    { family, weight: '500', file: medium },
    { family, weight: '600 900', file: bold },
  ]),
  { family: 'Azo Sans', weight: '500 900', file: azoBold },
];
