import type { Ref } from 'react';
import type { View } from 'react-native';

/** Does nothing on phones: only browsers have a keyboard focus to restore. */
export const useFocusReturn = (_isCovered: boolean): Ref<View> | undefined => undefined;
