import { isTovrin } from '@/config/brand';
import { windowSize } from '@/platform/windowSize';

const { width, height } = windowSize;

/** Sizes in proportion to the window's size at launch. */
export const QAV_DIMENSIONS = {
  fontsize_8: width * 0.024,
  fontsize_10: width * 0.026,
  fontsize_11: width * 0.029,
  fontsize_12: width * 0.032,
  fontsize_14: width * 0.037,
  fontsize_15: width * 0.042,
  fontsize_16: width * 0.045,
  fontsize_30: width * 0.08,
  fontsize_btn: width * 0.037,
  button_width: width * (isTovrin() ? 0.8 : 0.84),
  button_height: height * 0.065,
  forgotPasswordBtn: height * 0.2,
  screen_padding: width * 0.08,
} as const;
