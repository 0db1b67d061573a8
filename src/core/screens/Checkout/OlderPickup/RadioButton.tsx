import { Pressable, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { pressOnSpace } from '@/core/components/inputs/browserKeys';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
import { AppImage } from '@/core/components/pictures/AppImage';
import { PressableLinkText } from '@/core/components/text/PressableLinkText';
import { textStyles } from '@/core/components/text/textStyles';

interface RadioButtonProps {
  isSelected: boolean;
  onPress: () => void;
  label?: string;
  subLabel?: string;
  imageUri?: string;
  price?: string;
  /** Shows a link beside the button. Also requires `onPressLink` and `subTextLink`. */
  showLink?: boolean;
  onPressLink?: () => void;
  textLink?: string;
  subTextLink?: string;
  textContainerWidth?: number;
  buttonContainerStyles?: StyleProp<ViewStyle>;
  buttonContentStyles?: StyleProp<ViewStyle>;
  accessible?: boolean;
  accessibilityLabel?: string;
}

/** A radio button in the style of the brand: a square for Kestrine, a ring for Tovrin. */
export const RadioButton = ({
  isSelected,
  onPress,
  label,
  subLabel,
  imageUri,
  price,
  showLink = false,
  onPressLink,
  textLink = '',
  subTextLink,
  textContainerWidth = DEVICE_WIDTH * 0.4,
  buttonContainerStyles,
  buttonContentStyles,
  accessible,
  accessibilityLabel = label,
}: RadioButtonProps) => (
  <View style={[styles.row, buttonContainerStyles]}>
    <Pressable
      role="radio"
      aria-checked={isSelected}
      accessible={accessible}
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
      {...pressOnSpace(onPress)}
      style={({ pressed }) => [styles.row, styles.button, pressed && styles.pressed, buttonContentStyles]}
      testID={accessibilityLabel}
    >
      <View style={brandStyles.box}>
        <View style={[brandStyles.mark, isSelected && brandStyles.selectedMark]} />
      </View>
      {!!imageUri && <AppImage source={imageUri} contentFit="contain" style={styles.picture} />}
      {!!(label || subLabel) && (
        <View style={{ width: textContainerWidth }}>
          {!!label && <Text style={[styles.label, isSelected && brandStyles.selectedLabel]}>{label}</Text>}
          {!!subLabel && <Text style={styles.text}>{subLabel}</Text>}
        </View>
      )}
    </Pressable>
    {showLink && !!onPressLink && !!subTextLink && (
      <PressableLinkText text={`${textLink} ${subTextLink}`.trim()} onPress={onPressLink} textStyle={styles.link} />
    )}
    {!!price && <Text style={[styles.label, styles.price]}>{price}</Text>}
  </View>
);

const SIDE = 25;

const brandStyles = BrandStyleSheet.create({
  box: {
    alignItems: 'center',
    justifyContent: 'center',
    width: SIDE,
    height: SIDE,
    borderWidth: 1,
    borderColor: COLORS.BLACK,
    backgroundColor: COLORS.WHITE,
    tovrin: { borderWidth: 2, borderRadius: SIDE / 2 },
  },
  mark: { width: 15, height: 15, tovrin: { borderRadius: 7.5 } },
  selectedMark: {
    kestrine: { backgroundColor: COLORS.MINE_SHAFT_GRAY },
    tovrin: { backgroundColor: COLORS.HOLLYWOOD_CERISE_PINK },
  },
  selectedLabel: {
    kestrine: { color: COLORS.MINE_SHAFT_GRAY },
    tovrin: { color: COLORS.HOLLYWOOD_CERISE_PINK },
  },
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 10 },
  button: { justifyContent: 'center', minWidth: 44, minHeight: 44 },
  pressed: { backgroundColor: COLORS.ALABASTER },
  picture: { width: 40, height: SIDE },
  label: { ...textStyles.tinyStrong, color: COLORS.BLACK },
  text: { ...textStyles.tiny, color: COLORS.BLACK },
  link: { ...textStyles.tiny, color: COLORS.BRANDEIS_BLUE },
  price: { marginLeft: 'auto' },
});
