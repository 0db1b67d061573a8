import type { StyleProp, TextStyle } from 'react-native';

import { LinkText } from '@/core/components/text/LinkText';

/** An e-mail address. A press starts a new message to that address. */
export function EmailLink({ email, textStyle }: { email?: string; textStyle?: StyleProp<TextStyle> }) {
  if (!email) return null;
  return <LinkText text={email} url={`mailto:${email}`} style={textStyle} />;
}
