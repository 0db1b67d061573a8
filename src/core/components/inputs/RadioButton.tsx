import { Pressable, type StyleProp, StyleSheet, Text, type TextStyle, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { fontFamilyGlobalRegular } from '@/constants/device';
import { dimWhilePressed } from '@/core/components/buttons/pressFeedback';
import { pressOnSpace } from '@/core/components/inputs/browserKeys';

interface RadioButtonProps {
  text?: string;
  isSelected: boolean;
  onPress?: () => void;
  isSquare?: boolean;
  /** Side length of a square button. */
  height?: number;
  accessibilityLabel?: string;
  testID?: string;
  mainContainerStyle?: StyleProp<ViewStyle>;
  buttonContainerStyle?: StyleProp<ViewStyle>;
  squareButtonStyle?: StyleProp<ViewStyle>;
  /** Applied to the fill of the button. */
  styleContainer?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

export function RadioButton({
  text,
  isSelected,
  onPress,
  isSquare = false,
  height = 30,
  accessibilityLabel,
  testID,
  mainContainerStyle,
  buttonContainerStyle,
  squareButtonStyle,
  styleContainer,
  textStyle,
}: RadioButtonProps) {
  const fill = { backgroundColor: isSelected ? COLORS.BLACK : COLORS.WHITE };
  const side = height * 0.86;

  return (
    <Pressable
      style={dimWhilePressed([styles.container, mainContainerStyle])}
      onPress={onPress}
      role="radio"
      aria-checked={isSelected}
      accessibilityLabel={accessibilityLabel ?? text}
      testID={testID}
      {...pressOnSpace(onPress)}
    >
      <View style={buttonContainerStyle}>
        {isSquare ? (
          <View style={[styles.square, { width: height, height }, squareButtonStyle]}>
            <View style={[{ width: side, height: side }, fill, styleContainer]} />
          </View>
        ) : (
          <View style={[styles.circle, fill, styleContainer]} />
        )}
      </View>
      {text != null && <Text style={[styles.text, textStyle]}>{text}</Text>}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  container: { flexDirection: 'row', alignItems: 'center', minHeight: 44 },
  circle: { width: 30, height: 30, borderRadius: 15, borderWidth: 1, borderColor: COLORS.BLACK },
  square: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: COLORS.BLACK,
    backgroundColor: COLORS.WHITE,
  },
  text: { flexShrink: 1, marginLeft: 12, color: COLORS.BLACK, fontFamily: fontFamilyGlobalRegular },
});
