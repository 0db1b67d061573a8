import { useNavigation } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { memo, useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { BlockSize, type CarouselItem, type Cta, getActionTarget, getActionType } from '@/services/content/translators';
import { useAppDispatch } from '@/store';
import { PanelViewType } from '@/store/home';

import { type HomeNavigation, onPanelPress } from './onPanelPress';
import { PanelPicture } from './PanelPicture';
import { PanelTexts } from './PanelTexts';
import {
  horizontalAlignment,
  isDark,
  LARGE_SLIDE_LINES,
  pictureBackground,
  SLIDE_LINES,
  textColor,
} from './panelTextStyles';

interface SwiperItemProps {
  item: CarouselItem;
  size?: BlockSize | null;
  height: number;
  /** Space above and below the texts, for the header, the tab bar and the dots. */
  textTopOffset: number;
  textBottomOffset: number;
  isFirst?: boolean;
  isWaiting?: boolean;
  onPictureSettled?: () => void;
}

const GRADIENT_AHEAD = 32;

/** Places the texts of a slide vertically. With an unknown alignment they start at the top. */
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
          !!backgroundMedia && pictureBackground(hasDarkText),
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
                styles={size === BlockSize.Large ? LARGE_SLIDE_LINES : SLIDE_LINES}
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
