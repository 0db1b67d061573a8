/*
 * Shows the heart in the header and opens the wishlist when pressed.
 */
import { StyleSheet } from 'react-native';

import { ACCESSIBILITY_LABELS } from '@/constants/accessibilityLabels';
import { DEVICE_HEIGHT } from '@/constants/device';
import { NAV } from '@/constants/navigation';
import type { ScreenNavigation } from '@/routing/navigationBarParams';

import { HeaderIconButton } from './HeaderIconButton';
import { WishlistHeart } from './icons';

export const NavigationBarWishlistButton = ({ navigation }: { navigation: Pick<ScreenNavigation, 'navigate'> }) => (
  <HeaderIconButton
    label={ACCESSIBILITY_LABELS.NAVIGATIONBAR_WISHLIST}
    onPress={() => navigation.navigate(NAV.KEYS.WISHLIST)}
    style={styles.box}
  >
    <WishlistHeart />
  </HeaderIconButton>
);

/**
 * The margin applies to all sides. Below a height of 812, the 40 wide button takes up only 40 - 2
 * * 5 = 30, and otherwise 40 + 2 * 3 = 46.
 */
const styles = StyleSheet.create({ box: { margin: DEVICE_HEIGHT >= 812 ? 3 : -5 } });
