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
  /** Whether the navigator renders a header. If not, this component adds a header with a back button. */
  hasHeader: boolean;
  onRetry: () => void;
}

/** Shown instead of a screen that has failed to render. */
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
