import type { StackNavigationProp } from '@react-navigation/stack';
import { StyleSheet } from 'react-native';

import { COLORS } from '@/constants/colors';
import { SpokenText } from '@/core/components/text/SpokenText';
import { textStyles } from '@/core/components/text/textStyles';
import { LoadFailure } from '@/core/shared/LoadFailure';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';

import { IconsPanel } from './IconsPanel';
import { ListLoader } from './ListLoader';

interface EmptySearchResultsProps {
  navigation: StackNavigationProp<RouteParams, 'SearchScreen'>;
  isSyteActive: boolean;
  text: string;
  /** Whether the text is long enough for suggestions. */
  isLong: boolean;
  isSearching: boolean;
  hasFailed: boolean;
  onRetry: () => void;
}

/** Shown below the search field while there are no suggestions. */
export function EmptySearchResults({
  navigation,
  isSyteActive,
  text,
  isLong,
  isSearching,
  hasFailed,
  onRetry,
}: EmptySearchResultsProps) {
  if (!text) return <IconsPanel navigation={navigation} isSyteActive={isSyteActive} />;
  if (!isLong) return null;
  if (isSearching) return <ListLoader />;
  if (hasFailed) return <LoadFailure onRetry={onRetry} style={styles.failure} testID="search-retry" />;
  return (
    <>
      <IconsPanel navigation={navigation} isSyteActive={isSyteActive} />
      <SpokenText style={styles.noResults} role="status">
        {mergedTranslator.t('search.noResultsMessage', { searchText: text })}
      </SpokenText>
    </>
  );
}

const styles = StyleSheet.create({
  failure: { flex: 1 },
  noResults: { ...textStyles.body, marginTop: 32, paddingHorizontal: 32, color: COLORS.BLACK, textAlign: 'center' },
});
