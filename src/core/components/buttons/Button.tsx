import { isValidElement, type ReactElement, type ReactNode } from 'react';
import {
  ActivityIndicator,
  type ImageSourcePropType,
  type ImageStyle,
  type Insets,
  Pressable,
  type PressableProps,
  type StyleProp,
  StyleSheet,
  Text,
  type TextProps,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { STYLES } from '@/constants/styles';
import { GestureTouchable } from '@/core/components/buttons/GestureTouchable';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { pressOnReturn } from '@/core/components/inputs/browserKeys';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { AppImage } from '@/core/components/pictures/AppImage';
import { textStyles } from '@/core/components/text/textStyles';

/**
 * - `main`: black, the page's primary action
 * - `brand`: like `main`, but pink for Tovrin
 * - `outline`: white with a black border, the secondary action
 * - `bar`: black, at the bottom of a page
 * - `plain`: caption or icon without a background
 * - `bare`: no styles at all
 */
type ButtonVariant = 'main' | 'brand' | 'outline' | 'bar' | 'plain' | 'bare';

type Press = Pick<PressableProps, 'onLayout' | 'accessible' | 'accessibilityLabel' | 'accessibilityHint' | 'testID'> & {
  hitSlop?: number | Insets;
};

export interface ButtonProps
  extends Press, Pick<TextProps, 'numberOfLines' | 'adjustsFontSizeToFit' | 'minimumFontScale'> {
  variant?: ButtonVariant;
  /** Whether to show the caption (default), the icon or both. */
  type?: typeof STYLES.TEXT_BTN | typeof STYLES.ICON_BTN | typeof STYLES.ICON_TEXT_BTN;
  caption?: string;
  icon?: ImageSourcePropType | ReactElement;
  /** Replaces icon and caption. */
  children?: ReactNode;
  onPress?: () => void;
  disabled?: boolean;
  /** Shows a spinner, unless there are `children`. To block presses, set `disabled` too. */
  isBusy?: boolean;
  role?: 'button' | 'link';
  /** Required inside `PageSheet`: on Android, React Native's own buttons don't react to touches there. */
  isInSheet?: boolean;
  disallowInterruption?: boolean;
  /** Applies `containerStyles` to the button itself instead of a view around it. */
  removeWrapper?: boolean;
  containerStyles?: StyleProp<ViewStyle>;
  buttonStyles?: StyleProp<ViewStyle>;
  buttonContentStyles?: StyleProp<ViewStyle>;
  captionStyles?: StyleProp<TextStyle>;
  iconStyles?: StyleProp<ImageStyle>;
}

/** The app's standard button. Most other buttons in this folder only preset its props. */
export function Button({
  variant = 'plain',
  type = STYLES.TEXT_BTN,
  caption,
  icon,
  children,
  onPress,
  disabled = false,
  isBusy = false,
  role = 'button',
  isInSheet = false,
  disallowInterruption,
  removeWrapper = false,
  // Long captions wrap to a second line instead of being cut off.
  numberOfLines = 2,
  adjustsFontSizeToFit,
  minimumFontScale,
  accessibilityLabel = caption,
  containerStyles,
  buttonStyles,
  buttonContentStyles,
  captionStyles,
  iconStyles,
  ...press
}: ButtonProps) {
  const drawing = isValidElement(icon) ? (
    icon
  ) : icon ? (
    <AppImage source={icon} style={[styles.icon, iconStyles]} contentFit="contain" />
  ) : null;
  const content = children ?? (
    <View style={[areas[type], buttonContentStyles]}>
      {type === STYLES.TEXT_BTN ? null : drawing}
      {type !== STYLES.ICON_BTN && caption ? (
        <Text
          style={[captions[variant], captionStyles]}
          numberOfLines={numberOfLines}
          adjustsFontSizeToFit={adjustsFontSizeToFit}
          minimumFontScale={minimumFontScale}
        >
          {caption}
        </Text>
      ) : null}
    </View>
  );
  const shown = isBusy && !children ? <ActivityIndicator size="small" color={COLORS.WHITE} /> : content;
  const look = [buttons[variant], buttonStyles, removeWrapper && containerStyles, disabled && disabledLooks[variant]];

  if (isInSheet) {
    return (
      <GestureTouchable
        {...press}
        style={look}
        containerStyle={containerStyles}
        onPress={onPress}
        disabled={disabled}
        disallowInterruption={disallowInterruption}
        accessibilityRole={role}
        accessibilityState={{ disabled }}
        accessibilityLabel={accessibilityLabel}
      >
        {shown}
      </GestureTouchable>
    );
  }
  const button = (
    <Pressable
      {...press}
      style={dimWhilePressed(look)}
      onPress={onPress}
      disabled={disabled}
      role={role}
      {...(role === 'link' && pressOnReturn(onPress))}
      aria-disabled={disabled}
      aria-busy={isBusy || undefined}
      accessibilityLabel={accessibilityLabel}
    >
      {shown}
    </Pressable>
  );
  return containerStyles && !removeWrapper ? <View style={containerStyles}>{button}</View> : button;
}

const centred = { alignItems: 'center', justifyContent: 'center' } as const;
const main = {
  ...centred,
  alignSelf: 'center',
  width: DEVICE_WIDTH * 0.89,
  minHeight: DEVICE_HEIGHT * 0.06,
  marginVertical: 10,
  paddingHorizontal: 8,
  paddingVertical: 4,
  backgroundColor: COLORS.BLACK,
} as const;

const buttons = BrandStyleSheet.create({
  main,
  brand: { ...main, tovrin: { backgroundColor: COLORS.HOLLYWOOD_CERISE_PINK_2 } },
  outline: { ...main, borderWidth: 1, borderColor: COLORS.BLACK, backgroundColor: COLORS.WHITE },
  bar: {
    ...main,
    width: DEVICE_WIDTH * 0.9,
    minHeight: 55,
    marginHorizontal: 16,
    marginVertical: 0,
  },
  plain: {},
  bare: {},
});

const mainCaption = { ...textStyles.body, color: COLORS.WHITE, letterSpacing: 0.6, textAlign: 'center' } as const;
const captions = StyleSheet.create({
  main: mainCaption,
  brand: mainCaption,
  outline: { ...mainCaption, color: COLORS.BLACK },
  bar: { ...mainCaption, ...textStyles.lead },
  plain: { ...textStyles.smallStrong, color: COLORS.BLACK, textAlign: 'center' },
  bare: {},
});

const grey = { borderWidth: 0, backgroundColor: COLORS.DISABLED_BTN_GREY };
const disabledLooks = StyleSheet.create({
  main: grey,
  brand: grey,
  outline: grey,
  bar: { opacity: 0.1 },
  plain: { opacity: 0.25 },
  bare: {},
});

const areas = StyleSheet.create({
  [STYLES.TEXT_BTN]: { flexShrink: 1, maxWidth: '100%' },
  [STYLES.ICON_BTN]: { ...centred, width: 35, height: 35 },
  [STYLES.ICON_TEXT_BTN]: { ...centred, flexDirection: 'row', minHeight: 35 },
});

const styles = StyleSheet.create({ icon: { width: 22, height: 22 } });
