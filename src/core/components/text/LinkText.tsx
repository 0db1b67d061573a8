import { type StyleProp, StyleSheet, Text, type TextStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { pressOnReturn } from '@/core/components/inputs/browserKeys';
import { textStyles } from '@/core/components/text/textStyles';
import { openUrl } from '@/platform/links';
import { LogService } from '@/runtime/LogService';

interface LinkTextProps {
  text: string;
  /** Opened outside the app. Takes precedence over `onPress`. */
  url?: string;
  onPress?: () => void;
  numberOfLines?: number;
  style?: StyleProp<TextStyle>;
  testID?: string;
  accessibilityLabel?: string;
}

/** Opens a URL outside the app. Does nothing if no installed app can handle the URL. */
export function openAddress(url: string): void {
  openUrl(url).catch(() => LogService.info('Links', 'No app can open this URL', url));
}

export function LinkText({ text, url, onPress, numberOfLines = 0, style, testID, accessibilityLabel }: LinkTextProps) {
  const press = url ? () => openAddress(url) : onPress;
  return (
    <Text
      style={[linkTextStyle, style]}
      onPress={press}
      numberOfLines={numberOfLines}
      accessible
      role="link"
      accessibilityLabel={accessibilityLabel}
      testID={testID}
      {...pressOnReturn(press)}
    >
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  link: { ...textStyles.small, color: COLORS.BLACK, textDecorationLine: 'underline' },
});

export const linkTextStyle = styles.link;
