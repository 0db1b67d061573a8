import { useState } from 'react';
import { Pressable, type StyleProp, Text, View, type ViewStyle } from 'react-native';

import { isKestrine } from '@/config/brand';
import { COLORS } from '@/constants/colors';
import { fontFamilyGlobal } from '@/constants/device';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { FittingText } from '@/core/components/text/FittingText';
import { textStyles } from '@/core/components/text/textStyles';
import { type BannerPanelRecord, BlockHeight, TextSize } from '@/services/content/translators';

import { PanelPicture } from './PanelPicture';
import { horizontalAlignment, horizontalTextAlignment } from './panelTextStyles';

interface QAVBannerProps {
  data: BannerPanelRecord;
  onPress: () => void;
  panelSpacingStyle?: StyleProp<ViewStyle>;
}

/** A low banner with text on a picture or a colour. */
export function QAVBanner({ data, onPress, panelSpacingStyle }: QAVBannerProps) {
  const { backgroundMedia, backgroundColor, textAlignHorizontal } = data;
  const minHeight = data.height === BlockHeight.Tall ? 97 : 68;
  // The picture needs the banner's height, which grows with the system's text size.
  const [height, setHeight] = useState(minHeight);
  const isLarge = data.textSize === TextSize.Large;
  const color = { color: data.textColor || COLORS.BLACK };

  const text = [
    isLarge ? styles.largeText : styles.text,
    data.textSize === TextSize.Small && styles.small,
    horizontalTextAlignment(textAlignHorizontal),
    color,
  ];
  const link = data.cta && (
    <Text
      style={[
        isLarge ? styles.largeLink : styles.link,
        data.textSize === TextSize.Small && styles.small,
        isKestrine() && data.underlineCta && styles.underlined,
        color,
      ]}
    >
      {data.cta.name}
    </Text>
  );

  return (
    <View style={panelSpacingStyle}>
      <Pressable onPress={onPress} disabled={!data.cta} role={data.cta ? 'button' : undefined} testID={data.id}>
        <View style={data.shadowEffect && styles.shadow}>
          <View
            style={[
              styles.content,
              { minHeight },
              horizontalAlignment(textAlignHorizontal),
              !backgroundMedia && !!backgroundColor && { backgroundColor },
            ]}
            onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
          >
            {!!backgroundMedia && <PanelPicture source={backgroundMedia} height={height} />}
            {isLarge ? (
              <>
                {/* Shrinks the text instead of cutting it off, so that a discount stays readable. */}
                <FittingText style={text}>{data.text ?? ''}</FittingText>
                {link && <View style={styles.gap} />}
                {link}
              </>
            ) : (
              <Text style={text} numberOfLines={2}>
                {data.text}
                {link && ' '}
                {link}
              </Text>
            )}
          </View>
        </View>
      </Pressable>
    </View>
  );
}

const strongOnTovrin = { tovrin: textStyles.leadStrong, kestrine: textStyles.lead };

const styles = BrandStyleSheet.create({
  shadow: {
    backgroundColor: COLORS.BLACK,
    shadowColor: COLORS.BLACK,
    shadowOffset: { width: 0, height: 4 },
    shadowOpacity: 0.1,
    shadowRadius: 8,
    elevation: 5,
  },
  content: { width: '100%', justifyContent: 'center', overflow: 'hidden', paddingHorizontal: 20, paddingVertical: 6 },
  text: strongOnTovrin,
  link: strongOnTovrin,
  largeText: { ...textStyles.heading, kestrine: { fontFamily: fontFamilyGlobal } },
  largeLink: { tovrin: textStyles.leadStrong, kestrine: textStyles.body },
  small: { tovrin: textStyles.bodyStrong, kestrine: textStyles.body },
  underlined: { textDecorationLine: 'underline' },
  gap: { height: 8 },
});
