import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { isTovrin } from '@/config/brand';
import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT } from '@/constants/device';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import type { Cta } from '@/services/content/translators';

import { PanelPicture } from './PanelPicture';
import { type PanelLineStyles, PanelTexts } from './PanelTexts';
import {
  horizontalAlignment,
  isLight,
  LARGE_PANEL_LINES,
  PANEL_LINES,
  pictureBackground,
  textColor,
} from './panelTextStyles';

export const PANEL_SIZES = {
  EXTRA_SMALL: 'EXTRA_SMALL',
  SMALL: 'SMALL',
  MEDIUM: 'MEDIUM',
  LARGE: 'LARGE',
} as const;

interface QAVPanelProps extends Omit<Cta, 'link'> {
  image?: string | null;
  backgroundColor?: string | null;
  size?: string;
  accessibilityLabel?: string;
  testID?: string;
  paddingStyle?: StyleProp<ViewStyle>;
  onPress?: () => void;
}

/** A button as wide as the screen, with texts on a picture or a colour. */
export function QAVPanel({
  image,
  backgroundColor,
  size,
  textColor: color,
  textAlignHorizontal,
  textAlignVertical,
  gradient,
  underline,
  accessibilityLabel,
  testID,
  paddingStyle,
  onPress,
  ...texts
}: QAVPanelProps) {
  const { height, bottom, lines } = lookOf(size);
  const isDark = !isLight(color);

  return (
    <Pressable
      style={dimWhilePressed(paddingStyle)}
      // Delayed, so that scrolling over the panel doesn't trigger the pressed style.
      unstable_pressDelay={80}
      onPress={onPress}
      role="button"
      accessibilityLabel={accessibilityLabel}
      testID={testID}
    >
      <View
        style={[
          styles.box,
          { height },
          image ? pictureBackground(isDark) : backgroundColor ? { backgroundColor } : null,
        ]}
      >
        {!!image && <PanelPicture source={image} height={height} />}
        {!!image && gradient && (
          <LinearGradient
            colors={[COLORS.TRANSPARENT, COLORS.BLACK]}
            start={LOWER_HALF.start}
            end={LOWER_HALF.end}
            style={StyleSheet.absoluteFill}
          />
        )}
        {lines && (
          <View
            style={[
              styles.texts,
              { marginBottom: bottom },
              horizontalAlignment(textAlignHorizontal),
              textAlignVertical === 'Bottom' && styles.atBottom,
            ]}
          >
            <PanelTexts
              texts={{ ...texts, ctaLinkText: isTovrin() ? texts.ctaLinkText?.toUpperCase() : texts.ctaLinkText }}
              styles={lines}
              color={textColor(isDark)}
              alignment={textAlignHorizontal}
              isUnderlined={underline}
            />
          </View>
        )}
      </View>
    </Pressable>
  );
}

const LOWER_HALF = { start: { x: 0.5, y: 0.5 }, end: { x: 0.5, y: 1 } };

const styles = StyleSheet.create({
  box: { overflow: 'hidden', width: '100%' },
  texts: { flex: 1, justifyContent: 'center', gap: 6, paddingHorizontal: 20 },
  atBottom: { justifyContent: 'flex-end' },
});

interface PanelLook {
  height: number;
  /** Space below the texts. */
  bottom: number;
  /** Missing for the smallest panel, which has no texts. */
  lines?: PanelLineStyles;
}

function lookOf(size?: string): PanelLook {
  switch (size) {
    case PANEL_SIZES.EXTRA_SMALL:
      return { height: DEVICE_HEIGHT * 0.06, bottom: 0 };
    case PANEL_SIZES.MEDIUM:
      return { height: DEVICE_HEIGHT * 0.4, bottom: DEVICE_HEIGHT * 0.02, lines: PANEL_LINES };
    case PANEL_SIZES.LARGE:
      return { height: DEVICE_HEIGHT, bottom: DEVICE_HEIGHT * 0.13, lines: LARGE_PANEL_LINES };
    default:
      return { height: DEVICE_HEIGHT * 0.25, bottom: DEVICE_HEIGHT * 0.016, lines: PANEL_LINES };
  }
}
