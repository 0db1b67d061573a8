import type { ComponentProps } from 'react';
import { TouchableOpacity } from 'react-native-gesture-handler';

import { isTapIgnored } from '@/platform/movement';

/**
 * A touchable for use inside bottom sheets: on Android the sheet's gesture handler swallows the touches
 * of React Native's own touchables.
 */
export const GestureTouchable = ({ onPress, ...props }: ComponentProps<typeof TouchableOpacity>) => (
  <TouchableOpacity {...props} onPress={() => !isTapIgnored() && onPress?.()} />
);
