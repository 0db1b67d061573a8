import type { ComponentProps } from 'react';
import { TouchableOpacity } from 'react-native-gesture-handler';

import { isTapIgnored } from '@/platform/movement';

/** A button for `PageSheet`. On Android, React Native's own buttons don't react to touches there. */
export const GestureTouchable = ({ onPress, ...props }: ComponentProps<typeof TouchableOpacity>) => (
  <TouchableOpacity {...props} onPress={() => !isTapIgnored() && onPress?.()} />
);
