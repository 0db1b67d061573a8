import { useFocusEffect } from '@react-navigation/native';
import type { StackScreenProps } from '@react-navigation/stack';
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { Keyboard, Pressable, StyleSheet, Text } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { isFeatureActive, SyteFeatureFlag } from '@/config/featureFlags';
import { COLORS } from '@/constants/colors';
import { DEVICE_HEIGHT } from '@/constants/device';
import { KEYS, LIST_STACKS, STACKS, TAB } from '@/constants/navigation';
import { FadeContainer } from '@/core/components/motion/FadeContainer';
import { fadeIn, newOpacity } from '@/core/components/motion/fades';
import { textStyles } from '@/core/components/text/textStyles';
import { LoadFailure } from '@/core/shared/LoadFailure';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch, useAppSelector } from '@/store';
import { selectContentRound } from '@/store/network';
import { fetchProduct } from '@/store/PDP';
import {
  clearSearchSuggestion,
  fetchSearchSuggestions,
  fetchSearchSuggestionsRequestCall,
  resetPLP,
  setSearchTerm,
} from '@/store/PLP';
import { cleanRecommendations } from '@/store/recommendations';

import { IconsPanel } from './IconsPanel';
import { ListLoader } from './ListLoader';
import { SearchInput } from './SearchInput';

/** Texts up to this length suggest nothing. */
const SHORT_TEXT = 2;
const DEBOUNCE_TIME = 500;
const CHAR_LIMIT = 49;
const FADE_DELAY = 500;

/** Search by text: suggestions while typing, the whole list when it is submitted. */
export function SearchScreen({ navigation, route }: StackScreenProps<RouteParams, 'SearchScreen'>) {
  const { tab } = route.params;
  const dispatch = useAppDispatch();
  const { top } = useSafeAreaInsets();
  const isSyteActive = useAppSelector(({ featureFlags }) => isFeatureActive(featureFlags, SyteFeatureFlag));
  const productBadges = useAppSelector((state) => state.productBadges);
  const categoryId = useAppSelector(({ subCategories }) => subCategories[tab].categoryId);
  const searchTerm = useAppSelector(({ PLP }) => PLP[tab].searchTerm);
  const suggestions = useAppSelector(({ PLP }) => PLP.searchSuggestion);
  const hasFailed = useAppSelector(({ PLP }) => PLP.hasSearchFailed);
  const isRequestPending = useAppSelector(({ PLP }) => PLP.searchRequestPending);

  const [text, setText] = useState('');
  const [isWaiting, setWaiting] = useState(false);
  const [isSubmitting, setSubmitting] = useState(false);
  const isSearching = isWaiting || isSubmitting || isRequestPending;
  const isLong = text.length > SHORT_TEXT;
  const debounce = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(debounce.current), []);

  useFocusEffect(
    useCallback(() => {
      const timer = setTimeout(() => fadeIn(newOpacity), FADE_DELAY);
      return () => clearTimeout(timer);
    }, []),
  );

  const clearSearch = useCallback(() => {
    setText('');
    dispatch(clearSearchSuggestion());
  }, [dispatch]);

  // Stale response: the field may have been cleared since.
  useEffect(() => {
    if (!text && suggestions.length) dispatch(clearSearchSuggestion());
  }, [dispatch, suggestions, text]);

  // A search that failed follows with a connection or a session.
  const contentRound = useAppSelector(selectContentRound);
  const searchAgain = useEffectEvent(() => {
    if (hasFailed && isLong) dispatch(fetchSearchSuggestions(text, productBadges));
  });
  useEffect(() => {
    if (contentRound) searchAgain();
  }, [contentRound]);

  const changeText = (next: string) => {
    setText(next);
    if (next.length <= SHORT_TEXT) return;
    setWaiting(true);
    clearTimeout(debounce.current);
    debounce.current = setTimeout(() => {
      dispatch(fetchSearchSuggestions(next, productBadges));
      setWaiting(false);
    }, DEBOUNCE_TIME);
  };

  // Resetting from another tab must keep the shop tab's search.
  const resetList = () => dispatch(resetPLP({ keepShopSearchTerm: tab !== TAB.SHOP }));

  const submit = async () => {
    if (!text || isSubmitting) return;
    setSubmitting(true);
    const products = await fetchSearchSuggestionsRequestCall(text, productBadges).catch(() => []);
    setSubmitting(false);
    // Don't navigate when the user has left the screen since.
    if (!products.length || !navigation.isFocused()) return;
    clearTimeout(debounce.current);
    setWaiting(false);
    resetList();
    dispatch(setSearchTerm({ tab, searchTerm: text }));
    clearSearch();
    navigation.navigate(STACKS.MAIN_TAB_STACK, {
      screen: LIST_STACKS[tab],
      params: {
        screen: KEYS.CATEGORY,
        params: { cameFrom: 'search', tab },
      },
    });
  };

  const openSuggestion = (name: string | undefined, productId: string) => {
    setText(name ?? '');
    Keyboard.dismiss();
    dispatch(cleanRecommendations());
    void dispatch(
      fetchProduct({
        productId,
        storeInPocket: true,
        navigation,
        navParams: { tab },
      }),
    );
  };

  const close = () => {
    clearSearch();
    if (searchTerm) resetList();
    if (categoryId) {
      navigation.goBack();
      return;
    }
    navigation.navigate(
      STACKS.MAIN_TAB_STACK,
      tab === TAB.SHOP
        ? { screen: STACKS.SHOP_STACK, params: { screen: KEYS.SHOP_CATEGORIES } }
        : { screen: STACKS.HOME_STACK, params: { screen: KEYS.HOME } },
    );
  };

  const emptySearchResults = () => {
    if (!text) return <IconsPanel navigation={navigation} isSyteActive={isSyteActive} />;
    if (!isLong) return null;
    if (isSearching) return <ListLoader />;
    if (hasFailed) {
      return (
        <LoadFailure
          onRetry={() => dispatch(fetchSearchSuggestions(text, productBadges))}
          style={styles.failure}
          testID="search-retry"
        />
      );
    }
    return (
      <>
        <IconsPanel navigation={navigation} isSyteActive={isSyteActive} />
        <Text style={styles.noResults} role="status">
          {mergedTranslator.t('search.noResultsMessage', { searchText: text })}
        </Text>
      </>
    );
  };

  return (
    <Pressable accessible={false} tabIndex={-1} onPress={Keyboard.dismiss} style={styles.screen}>
      <FadeContainer
        opacity={newOpacity}
        containerStyle={[styles.content, { paddingTop: Math.max(top, DEVICE_HEIGHT * 0.045) }]}
        content={
          <SearchInput
            value={text}
            onChangeText={changeText}
            onSearchPress={() => void submit()}
            clearSearch={clearSearch}
            onClosePress={close}
            suggestions={isSearching || !text ? [] : suggestions}
            onSuggestionPress={openSuggestion}
            emptySearchResults={emptySearchResults}
            charLimit={CHAR_LIMIT}
            isSyteActive={isSyteActive}
          />
        }
      />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: COLORS.WHITE },
  content: { flex: 1 },
  failure: { flex: 1 },
  noResults: { ...textStyles.body, marginTop: 32, paddingHorizontal: 32, color: COLORS.BLACK, textAlign: 'center' },
});
