import { useState } from 'react';
import { type ImageSourcePropType, StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT } from '@/constants/device';
import { AppImage } from '@/core/components/pictures/AppImage';

import { fieldFrame } from './browserKeys';
import { TextField2, type TextField2Props } from './TextField2';

interface TextFieldIconProps extends TextField2Props {
  /** Shown while the field is focused. If `activeIcon` is missing, `inactiveIcon` isn't shown either. */
  activeIcon?: ImageSourcePropType;
  inactiveIcon?: ImageSourcePropType;
}

export function TextFieldIcon({ activeIcon, inactiveIcon, onFocus, onBlur, style, ...field }: TextFieldIconProps) {
  const [isFocused, setIsFocused] = useState(false);

  return (
    <View {...fieldFrame} style={[styles.box, style]}>
      {activeIcon != null && (
        <View style={styles.iconArea}>
          <AppImage source={isFocused ? activeIcon : inactiveIcon} style={styles.icon} contentFit="contain" />
        </View>
      )}
      <TextField2
        {...field}
        style={styles.text}
        onFocus={() => {
          setIsFocused(true);
          onFocus?.();
        }}
        onBlur={() => {
          setIsFocused(false);
          onBlur?.();
        }}
      />
    </View>
  );
}

const SIDE = DEVICE_HEIGHT * 0.075;

const styles = StyleSheet.create({
  box: {
    height: SIDE,
    borderWidth: 0.7,
    borderRadius: 5,
    borderColor: COLORS.BLACK,
    backgroundColor: COLORS.WHITE,
  },
  iconArea: {
    position: 'absolute',
    left: 0,
    width: SIDE,
    height: '100%',
    alignItems: 'center',
    justifyContent: 'center',
  },
  icon: { width: SIDE * 0.4, height: SIDE * 0.4 },
  text: { marginLeft: SIDE + 10, marginRight: 10 },
});
