import { useNavigation } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { memo, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import {
  DEVICE_WIDTH,
  fontFamilyGlobalBold,
  fontFamilyGlobalMedium,
  fontFamilyGlobalRegular,
} from '@/constants/device';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { BlockSize, type CarouselItem, type Cta, getActionTarget, getActionType } from '@/services/content/translators';
import { useAppDispatch } from '@/store';
import { PanelViewType } from '@/store/home';

import { type HomeNavigation, onPanelPress } from './onPanelPress';
import { PanelPicture } from './PanelPicture';
import { PanelTexts } from './PanelTexts';
import { horizontalAlignment, isDark, pictureGround, textColor } from './panelTextStyles';

interface SwiperItemProps {
  item: CarouselItem;
  size?: BlockSize | null;
  height: number;
  /** Free space that header, tab bar and dots need over the texts and below them. */
  textTopOffset: number;
  textBottomOffset: number;
  isFirst?: boolean;
  isWaiting?: boolean;
  onPictureSettled?: () => void;
}

const GRADIENT_AHEAD = 32;

/** The space around the texts of a slide. Without a known choice they begin at the upper edge. */
function verticalPlace(alignment: Cta['textAlignVertical'], top: number, bottom: number) {
  switch (alignment) {
    case 'Top':
      return { paddingTop: top };
    case 'Middle':
      return styles.middle;
    case 'Bottom':
      return { ...styles.bottom, paddingBottom: bottom };
    default:
      return null;
  }
}

/** One slide of the hero carousel. */
export const SwiperItem = memo(function SwiperItem({
  item,
  size,
  height,
  textTopOffset,
  textBottomOffset,
  isFirst,
  isWaiting,
  onPictureSettled,
}: SwiperItemProps) {
  const navigation = useNavigation<HomeNavigation>();
  const dispatch = useAppDispatch();
  const [gradientTop, setGradientTop] = useState(0);
  const { backgroundMedia, backgroundColor } = item;
  const cta = item.ctas?.[0];
  const link = cta?.link;
  const hasDarkText = isDark(cta?.textColor);

  const open = () => {
    if (!link) return;
    const name = link.__typename === 'CategoryLinkModel' ? link.categoryName : undefined;
    onPanelPress(
      getActionType(link),
      getActionTarget(link),
      name ?? cta.ctaLinkText?.replaceAll('>', ''),
      navigation,
      dispatch,
      PanelViewType.CarouselPanel,
    );
  };

  return (
    <Pressable onPress={open} disabled={!link} role={link ? 'button' : undefined}>
      <View
        style={[
          styles.slide,
          { height },
          !!backgroundMedia && pictureGround(hasDarkText),
          !!backgroundColor && { backgroundColor },
        ]}
      >
        {!!backgroundMedia && (
          <PanelPicture
            source={backgroundMedia}
            height={height}
            isFirst={isFirst}
            isWaiting={isWaiting}
            onSettled={onPictureSettled}
          />
        )}
        {cta?.gradient && (
          <LinearGradient
            colors={[COLORS.TRANSPARENT, COLORS.BLACK_TRANSPARENT]}
            style={[styles.gradient, { top: gradientTop }]}
          />
        )}
        {cta && (
          <View style={[styles.content, verticalPlace(cta.textAlignVertical, textTopOffset, textBottomOffset)]}>
            <View
              style={[styles.texts, horizontalAlignment(cta.textAlignHorizontal)]}
              onLayout={({ nativeEvent }) => setGradientTop(Math.max(nativeEvent.layout.y - GRADIENT_AHEAD, 0))}
            >
              <PanelTexts
                texts={cta}
                styles={size === BlockSize.Large ? LARGE_LINES : MEDIUM_LINES}
                color={textColor(hasDarkText)}
                alignment={cta.textAlignHorizontal}
                isUnderlined={cta.underline}
              />
            </View>
          </View>
        )}
      </View>
    </Pressable>
  );
});

const styles = StyleSheet.create({
  slide: { overflow: 'hidden', width: DEVICE_WIDTH },
  gradient: { position: 'absolute', left: 0, right: 0, bottom: 0 },
  content: { flex: 1 },
  middle: { justifyContent: 'center' },
  bottom: { justifyContent: 'flex-end' },
  texts: { paddingHorizontal: 20, gap: 6 },
});

/** Letters of one kind stand equally far apart in all sizes of carousel. */
const letterSpacing = { preTitle: 0.8, titleTovrin: 1.4, titleKestrine: 1.3, description: 0.8, ctaLinkText: 0.9 };
const REGULAR = { tovrin: { fontWeight: '500' }, kestrine: { fontWeight: '400' } } as const;

const heading = (sizeTovrin: number, sizeKestrine: number) => ({
  tovrin: { fontFamily: fontFamilyGlobalBold, fontSize: sizeTovrin, letterSpacing: letterSpacing.titleTovrin },
  kestrine: { fontFamily: fontFamilyGlobalRegular, fontSize: sizeKestrine, letterSpacing: letterSpacing.titleKestrine },
});
const body = {
  fontSize: 16,
  letterSpacing: letterSpacing.description,
  maxWidth: DEVICE_WIDTH * 0.8,
  tovrin: { fontFamily: fontFamilyGlobalMedium },
  kestrine: { fontFamily: fontFamilyGlobalRegular },
};
const ctaLinkText = {
  fontSize: 18,
  letterSpacing: letterSpacing.ctaLinkText,
  tovrin: { fontFamily: fontFamilyGlobalMedium },
  kestrine: { fontFamily: fontFamilyGlobalRegular },
};

const MEDIUM_LINES = BrandStyleSheet.create({
  preTitle: {
    fontFamily: fontFamilyGlobalRegular,
    fontSize: 16,
    letterSpacing: letterSpacing.preTitle,
    ...REGULAR,
  },
  title: heading(24, 26),
  description: body,
  ctaLinkText,
});

const LARGE_LINES = BrandStyleSheet.create({
  preTitle: { fontFamily: fontFamilyGlobalRegular, fontSize: 16, ...REGULAR },
  title: heading(28, 30),
  description: {
    ...body,
    tovrin: { ...body.tovrin, fontWeight: '500' },
    kestrine: { ...body.kestrine, fontWeight: '400' },
  },
  ctaLinkText,
});
