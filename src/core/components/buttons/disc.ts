import type { ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';

/** Round background of icons that lie on pictures or lists. */
export const disc = {
  width: 40,
  height: 40,
  borderRadius: 20,
  alignItems: 'center',
  justifyContent: 'center',
  backgroundColor: COLORS.WHITE_OPACITY_85,
} satisfies ViewStyle;
