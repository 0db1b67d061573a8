import type { StackNavigationProp } from '@react-navigation/stack';
import { StyleSheet } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import type { RouteParams } from '@/routing/routeParams';

import { BackButton } from '../header/BackButton';
import { NavigationHeader } from '../header/NavigationHeader';
import { LoadFailure } from '../LoadFailure';

interface FailedScreenProps {
  navigation: StackNavigationProp<RouteParams>;
  /** Of the navigator. Screens without it draw their own, which is gone with them. */
  hasHeader: boolean;
  onRetry: () => void;
}

/** In place of a screen that can't be drawn. */
export const FailedScreen = ({ navigation, hasHeader, onRetry }: FailedScreenProps) => (
  <SafeAreaView style={styles.screen} edges={hasHeader ? [] : ['top']}>
    {!hasHeader && navigation.canGoBack() && (
      <NavigationHeader leftComponent={<BackButton navigation={navigation} />} />
    )}
    <LoadFailure onRetry={onRetry} style={styles.failure} testID="screen-retry" />
  </SafeAreaView>
);

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLORS.WHITE },
  failure: { flex: 1, justifyContent: 'center' },
});
