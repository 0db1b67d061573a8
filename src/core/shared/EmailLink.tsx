import type { StyleProp, TextStyle } from 'react-native';

import { LinkText } from '@/core/components/text/LinkText';

/** An address that opens a new message to it. */
export function EmailLink({ email, textStyle }: { email?: string; textStyle?: StyleProp<TextStyle> }) {
  if (!email) return null;
  return <LinkText text={email} url={`mailto:${email}`} style={textStyle} />;
}
