import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT } from '@/constants/device';
import { FittingText } from '@/core/components/text/FittingText';
import { textStyles } from '@/core/components/text/textStyles';

interface IconLabelProps {
  icon: ReactNode;
  focused: boolean;
  label: string;
  iconCustomStyle?: StyleProp<ViewStyle>;
}

export const IconLabel = ({ icon, focused, label, iconCustomStyle }: IconLabelProps) => (
  <View style={[styles.column, iconCustomStyle]}>
    <View style={[styles.circle, focused && styles.focused]}>{icon}</View>
    <FittingText maxFontSizeMultiplier={1.1} style={styles.label}>
      {label}
    </FittingText>
  </View>
);

const styles = StyleSheet.create({
  column: { alignItems: 'center', paddingTop: DEVICE_HEIGHT < 800 ? 2 : 7 },
  circle: {
    width: 39,
    height: 39,
    borderRadius: 20,
    borderWidth: 2,
    borderColor: COLORS.BLACK,
    alignItems: 'center',
    justifyContent: 'center',
  },
  focused: { backgroundColor: COLORS.BLACK },
  label: { ...textStyles.tiny, marginVertical: 5, color: COLORS.BLACK },
});
