import { useNavigation, useRoute } from '@react-navigation/native';
import { BlurView } from 'expo-blur';
import type { ReactNode } from 'react';
import { Animated, type StyleProp, StyleSheet, Text, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { isiOS } from '@/constants/device';
import { NAV, TAB } from '@/constants/navigation';
import { useHeaderTop } from '@/core/components/layout/screenEdges';
import { useHeading } from '@/core/components/text/HeadingText';
import { textStyles } from '@/core/components/text/textStyles';
import { CartButton } from '@/core/shared/header/CartButton';
import { mergedTranslator } from '@/localisation';
import type { ScreenNavigation } from '@/routing/navigationBarParams';
import { useAppSelector } from '@/store';
import { loggedIn } from '@/store/authentication/loginStatus';

import { SearchBar } from './SearchBar';

const { KEYS, STACKS } = NAV;

interface SearchHeaderProps {
  /** Opacity of the whole row. */
  animation: Animated.Value;
  testID?: string;
}

/** The search bar and the bag button, floating above the home screen. */
export function SearchHeader({ animation, testID }: SearchHeaderProps) {
  const top = Math.max(useHeaderTop(), 50);
  const navigation = useNavigation<ScreenNavigation>();
  const route = useRoute();
  // Screen readers start the home screen at the search bar.
  const searchBar = useHeading<View>();

  const openSearch = () =>
    navigation.navigate(STACKS.SEARCH_STACK, {
      screen: KEYS.SEARCH,
      params: { tab: TAB.HOME },
    });

  // Moves the header off the screen while it is faded out, so that touches reach the content below.
  const translateY = animation.interpolate({ inputRange: [0, 0.01, 1], outputRange: [-200, 0, 0] });

  return (
    <Animated.View
      style={[styles.row, { top, opacity: animation, transform: [{ translateY }] }]}
      pointerEvents="box-none"
    >
      <BlurContainer customStyle={styles.search}>
        <SearchBar ref={searchBar} FocusInputSearch={openSearch} testID={testID} />
      </BlurContainer>
      <BlurContainer>
        <CartButton navigation={navigation} route={route} style={styles.bag} />
      </BlurContainer>
      <DraftWarningAlert />
    </Animated.View>
  );
}

interface BlurContainerProps {
  children: ReactNode;
  customStyle?: StyleProp<ViewStyle>;
}

const BlurContainer = ({ children, customStyle }: BlurContainerProps) => (
  <View style={[styles.frosted, customStyle]}>
    {isiOS() && <BlurView tint="light" intensity={20} style={styles.blur} />}
    {children}
  </View>
);

/** Reminds editors that the content is unpublished. */
export function DraftWarningAlert() {
  const isShown = useAppSelector((state) => loggedIn(state) && state.draftMode.isToggleActive);
  if (!isShown) return null;
  return (
    <View style={styles.warning} role="status">
      <Text style={styles.warningText}>{mergedTranslator.t('draftModal.alertMessage')}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { position: 'absolute', left: 20, right: 20, zIndex: 1, flexDirection: 'row', gap: 20 },
  frosted: { overflow: 'hidden', borderRadius: 20, backgroundColor: COLORS.WHITE_60_OPACITY },
  // The radius is needed in browsers, where the rounded corners of the frame don't clip the blur.
  blur: { ...StyleSheet.absoluteFill, borderRadius: 20 },
  search: { flex: 1 },
  bag: { backgroundColor: COLORS.TRANSPARENT },
  warning: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: -30,
    height: 25,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: COLORS.YELLOW_WARNING,
  },
  warningText: { ...textStyles.body, color: COLORS.YELLOW_WARNING_TEXT },
});
