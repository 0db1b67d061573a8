import { type StyleProp, View, type ViewStyle } from 'react-native';

import { isTovrin } from '@/config/brand';
import { DEVICE_HEIGHT } from '@/constants/device';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';

import { KestrineLogoIcon, TovrinLogoIcon, type WordmarkProps } from './wordmarks';

interface LogoContainerProps extends WordmarkProps {
  containerStyle?: StyleProp<ViewStyle>;
}

/** The centred names of the brand and its loyalty programme. */
export function LogoContainer({ containerStyle, ...wordmark }: LogoContainerProps) {
  const Wordmark = isTovrin() ? TovrinLogoIcon : KestrineLogoIcon;
  return (
    <View style={[styles.container, containerStyle]}>
      <Wordmark {...wordmark} />
    </View>
  );
}

const styles = BrandStyleSheet.create({
  container: { alignItems: 'center', tovrin: { marginBottom: DEVICE_HEIGHT * 0.02 } },
});
