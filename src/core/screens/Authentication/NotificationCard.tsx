import type { ReactElement } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { AlertIcon } from '@/core/components/feedback/AlertIcon';
import { SpokenText } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';

interface NotificationCardProps {
  text: string;
  /** Replaces the default icon, an exclamation mark. */
  icon?: ReactElement;
  containerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
  iconContainerStyle?: StyleProp<ViewStyle>;
}

/** Explains to a guest why signing in is required. */
export const NotificationCard = ({
  text,
  icon = <AlertIcon fill={COLORS.BLACK} width={27} height={34} />,
  containerStyle,
  textStyle,
  iconContainerStyle,
}: NotificationCardProps) => (
  <View style={[styles.card, containerStyle]}>
    <View style={iconContainerStyle}>{icon}</View>
    <SpokenText role="status" style={[styles.text, textStyle]}>
      {text}
    </SpokenText>
  </View>
);

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    width: '100%',
    minHeight: 60,
    marginBottom: 20,
    padding: 10,
    backgroundColor: COLORS.GREY_LOGIN_CARD,
  },
  text: { ...textStyles.body, flex: 1, color: COLORS.BLACK },
});
