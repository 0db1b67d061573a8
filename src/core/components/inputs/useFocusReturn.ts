import type { Ref } from 'react';
import type { View } from 'react-native';

/** Only browsers move a focus by keyboard. */
export const useFocusReturn = (_isCovered: boolean): Ref<View> | undefined => undefined;
