import type { ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';

/** The round ground under an icon that lies over a picture or a list. */
export const disc = {
  width: 40,
  height: 40,
  borderRadius: 20,
  alignItems: 'center',
  justifyContent: 'center',
  backgroundColor: COLORS.WHITE_OPACITY_85,
} satisfies ViewStyle;
