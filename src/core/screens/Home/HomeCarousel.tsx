import { BottomTabBarHeightContext } from '@react-navigation/bottom-tabs';
import { useContext, useState } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, isAndroid } from '@/constants/device';
import { LEAST_BOTTOM_INSET, TAB_BAR_LIFT } from '@/core/components/layout/tabBarStyles';
import { Swiper } from '@/core/components/pictures/Swiper';
import { BlockSize, type CarouselPanelRecord } from '@/services/content/translators';

import { SwiperItem } from './SwiperItem';

const MEDIUM_HEIGHT = 352;

interface Offsets {
  textTop: number;
  textBottom: number;
  dots: number;
}

function offsetsOf(isMedium: boolean, slideCount: number, top: number, bottom: number, tabBar: number): Offsets {
  if (isMedium) return { textTop: 24, textBottom: slideCount === 1 ? 32 : 42, dots: 0 };
  // Keeps the tab bar from covering the dots and the texts on short phones.
  const tabBarTop = TAB_BAR_LIFT + tabBar;
  return {
    textTop: top + 120,
    textBottom: Math.max(bottom + tabBar + (isAndroid() ? 80 : 44), tabBarTop + 32),
    dots: Math.max(bottom + tabBar / 2 + (isAndroid() ? 44 : 34), tabBarTop - 6),
  };
}

interface HomeCarouselProps {
  carouselPanel: CarouselPanelRecord;
  panelSpacingStyle?: StyleProp<ViewStyle>;
}

/** The hero carousel at the top of the home screen. */
export function HomeCarousel({ carouselPanel, panelSpacingStyle }: HomeCarouselProps) {
  const { size } = carouselPanel;
  // Skip videos, which only the web shop shows.
  const slides = (carouselPanel.items ?? []).filter(({ brightcoveId }) => !brightcoveId);
  const isMedium = size === BlockSize.Medium;
  const height = isMedium ? MEDIUM_HEIGHT : DEVICE_HEIGHT;

  const insets = useSafeAreaInsets();
  const bottom = Math.max(insets.bottom, LEAST_BOTTOM_INSET);
  // Use the tab bar's full height even while it is hidden, to avoid a layout shift.
  const heightNow = useContext(BottomTabBarHeightContext) ?? 0;
  const [tabBarHeight, setTabBarHeight] = useState(heightNow);
  if (heightNow > tabBarHeight) setTabBarHeight(heightNow);
  const offsets = offsetsOf(isMedium, slides.length, insets.top, bottom, tabBarHeight);

  const [isFirstSettled, setIsFirstSettled] = useState(!slides[0]?.backgroundMedia);
  const settleFirst = () => setIsFirstSettled(true);

  return (
    <Swiper
      // A reload may remove slides. Android would then stay scrolled past the last slide and show an empty screen.
      key={slides.length}
      data={slides}
      keyExtractor={({ id }, index) => id ?? String(index)}
      renderItem={(slide, index) => (
        <SwiperItem
          item={slide}
          size={size}
          height={height}
          textTopOffset={offsets.textTop}
          textBottomOffset={offsets.textBottom}
          isFirst={index === 0}
          isWaiting={index > 0 && !isFirstSettled}
          onPictureSettled={index === 0 ? settleFirst : undefined}
        />
      )}
      onIndexChange={settleFirst}
      style={panelSpacingStyle}
      paginationContainerStyle={[styles.dots, { bottom: offsets.dots }]}
      inactiveDotStyle={styles.dot}
      activeDotStyle={styles.currentDot}
      testID="home-carousel"
    />
  );
}

const styles = StyleSheet.create({
  dots: { position: 'absolute', left: 0, right: 0 },
  dot: { backgroundColor: COLORS.GREY_MERCURY, opacity: 0.5 },
  currentDot: { backgroundColor: COLORS.WHITE, opacity: 1 },
});
