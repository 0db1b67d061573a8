import { BlurView } from 'expo-blur';
import { type ReactNode, useEffect, useState } from 'react';
import {
  Animated,
  Pressable,
  type StyleProp,
  StyleSheet,
  Text,
  type TextStyle,
  View,
  type ViewStyle,
} from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT, DEVICE_WIDTH, isiOS } from '@/constants/device';
import { liveOnAndroid, useSpoken } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';

/** Presses within this time are ignored: they were meant for the header, which the notification is just covering. */
const SLIDE_IN_MS = 350;

interface TopNotificationProps {
  /** 0 while the notification is hidden above the screen, 1 while it is shown. */
  showNotif: Animated.Value | Animated.AnimatedInterpolation<number>;
  onPress?: () => void;
  disabled?: boolean;
  blurStyle?: StyleProp<ViewStyle>;
  viewStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  notificationText: string;
  /** Shown after the text. */
  icon?: ReactNode;
  blurType?: 'dark' | 'light';
  blurViewStyle?: StyleProp<ViewStyle>;
  testID?: string;
}

export function TopNotification({
  showNotif,
  onPress,
  disabled,
  blurStyle,
  viewStyle,
  textStyle,
  notificationText,
  icon,
  blurType = 'dark',
  blurViewStyle,
  testID = 'top-notification',
}: TopNotificationProps) {
  useSpoken(notificationText, false);
  // The notification grows with its text. Its height is needed to move all of it off the screen.
  const [height, setHeight] = useState(0);
  const [isInPlace, setInPlace] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setInPlace(true), SLIDE_IN_MS);
    return () => clearTimeout(timer);
  }, []);
  const top = showNotif.interpolate({
    inputRange: [0, 1],
    outputRange: [-Math.max(DEVICE_HEIGHT * 0.17, height), 0],
    extrapolate: 'clamp',
  });

  return (
    <Animated.View
      style={[blurStyle, { top: 0, transform: [{ translateY: top }] }]}
      pointerEvents={isInPlace ? 'auto' : 'none'}
      onLayout={({ nativeEvent }) => setHeight(nativeEvent.layout.height)}
      testID={testID}
    >
      {isiOS() && <BlurView intensity={16 * 3} tint={blurType} style={[StyleSheet.absoluteFill, blurViewStyle]} />}
      <Pressable
        style={styles.touchArea}
        onPress={onPress}
        disabled={disabled}
        accessible={!!notificationText}
        role={disabled ? undefined : 'button'}
        accessibilityLabel={disabled ? undefined : notificationText}
      >
        <View style={viewStyle} {...liveOnAndroid}>
          <Text aria-hidden={!notificationText} style={textStyle}>
            {notificationText}
          </Text>
          {icon}
        </View>
      </Pressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  // Dark background on top of the blur, for contrast on devices where blur is weak or unsupported.
  touchArea: { flexGrow: 1, width: DEVICE_WIDTH, backgroundColor: 'rgba(62, 62, 62, 0.7)' },
});

export const notificationStyles = StyleSheet.create({
  topBarNotification: {
    position: 'absolute',
    alignItems: 'center',
    width: DEVICE_WIDTH,
    minHeight: DEVICE_HEIGHT * 0.16,
  },
  notifTextArea: { marginTop: DEVICE_HEIGHT * 0.07, marginBottom: 12 },
  notifyTextNotification: { ...textStyles.label, marginHorizontal: 24, color: COLORS.WHITE, textAlign: 'center' },
});
