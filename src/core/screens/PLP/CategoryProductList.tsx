import { useFocusEffect } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import type { ListRenderItemInfo } from '@shopify/flash-list';
import { memo, useCallback, useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { isTovrin } from '@/config/brand';
import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH, isiOS } from '@/constants/device';
import { ICONS } from '@/constants/icons';
import type { Tab } from '@/constants/navigation';
import { listItemTestId, TEST_IDS } from '@/constants/testIds';
import { isCloseToBottom } from '@/core/components/layout/isCloseToBottom';
import { AppImage } from '@/core/components/pictures/AppImage';
import { textStyles } from '@/core/components/text/textStyles';
import { LongList } from '@/core/shared/LongList/LongList';
import { ProductTile } from '@/core/shared/ProductTile/ProductTile';
import { useScrollPhases } from '@/core/shared/scrolling/useScrollPhases';
import { useTabBar } from '@/core/shared/scrolling/useTabBar';
import { mergedTranslator } from '@/localisation';
import { useScreenReader } from '@/platform/screenReader';
import type { RouteParams } from '@/routing/routeParams';
import { useAppDispatch } from '@/store';
import { type AppliedFilters, getProductList, type ProductListItem, splitAppliedFilters } from '@/store/PLP';

interface CategoryProductListProps {
  products: readonly ProductListItem[];
  navigation: StackNavigationProp<RouteParams>;
  tab: Tab;
  /** Missing for search results. */
  categoryId?: string;
  categoryName: string;
  searchTerm: string | null;
  /** The last loaded page, counted from 0. */
  page: number;
  allItemsFetched: boolean;
  filtersApplied: AppliedFilters;
  /** True while a page is loading. */
  showSpinner: boolean;
  /** Height of the screen's header, which covers the top of the list. */
  headerHeightWhileInDisplay: number;
  /** Hides the header (1) or shows it again (0). */
  changeHeightHeaderOnScroll: (value: 0 | 1, products: readonly ProductListItem[]) => void;
}

/** Distance to the end of the list that counts as "end reached", as a share of the visible height. */
const END_THRESHOLD = 0.1;

export const keyExtractor = ({ productId }: ProductListItem, index: number) => `${productId}-${index}`;

/** Product grid of a category or a search. Hides the header and the tab bar during scrolling. */
export const CategoryProductList = memo(function CategoryProductList(props: CategoryProductListProps) {
  const { products, navigation, tab, categoryId, categoryName, searchTerm, showSpinner } = props;
  const { headerHeightWhileInDisplay, changeHeightHeaderOnScroll } = props;
  const dispatch = useAppDispatch();
  const tabBar = useTabBar(navigation);
  // `onEndReached` also fires without scrolling: load further pages only after the user has scrolled.
  const hasBeenDragged = useRef(false);
  const isReadAloud = useScreenReader();
  const isNearBottom = useRef(false);
  const isAtEnd = useRef(false);

  const changeHeader = (value: 0 | 1) => changeHeightHeaderOnScroll(value, products);

  const loadNextPage = () => {
    if (showSpinner || props.allItemsFetched || !hasBeenDragged.current) return;
    const { page, filtersApplied } = props;
    void dispatch(
      getProductList({ tab, categoryId, searchTerm, page: page + 1, ...splitAppliedFilters(filtersApplied) }),
    );
  };

  const startMoving = () => {
    hasBeenDragged.current = true;
    if (!navigation.isFocused()) return;
    tabBar.fadeOut();
    changeHeader(1);
  };
  const scrollHandlers = useScrollPhases({
    onScroll: ({ nativeEvent: { contentOffset, layoutMeasurement, contentSize } }) => {
      const { height } = layoutMeasurement;
      isNearBottom.current = isCloseToBottom(contentOffset.y, height, contentSize.height);
      isAtEnd.current = contentSize.height - contentOffset.y - height < height * END_THRESHOLD;
      if (contentOffset.y <= 0) changeHeader(0);
      // Screen readers scroll without dragging, so `onEndDrag` isn't called.
      else if (isReadAloud) {
        hasBeenDragged.current = true;
        if (isAtEnd.current) loadNextPage();
      }
    },
    onBeginDrag: startMoving,
    onEndDrag: () => {
      if (!navigation.isFocused()) return;
      tabBar.fadeIn();
      if (isNearBottom.current) tabBar.fadeOut();
      changeHeader(0);
      // `onEndReached` doesn't fire again if the first call was ignored or the request failed: load the page here.
      if (isAtEnd.current) loadNextPage();
    },
    onBeginGlide: startMoving,
    onEndGlide: () => {
      if (!navigation.isFocused()) return;
      tabBar.fadeIn();
      if (isNearBottom.current) tabBar.fadeOut();
      changeHeader(0);
    },
  });

  const category = { name: categoryName, id: categoryId ?? searchTerm ?? undefined };
  // When the customer returns from a product, its tile shows a button that searches for similar products.
  const opened = useRef<string>(undefined);
  const [seen, setSeen] = useState<string>();
  useFocusEffect(useCallback(() => setSeen(opened.current), []));
  const rememberOpened = (productId: string) => {
    opened.current = productId;
  };
  const renderItem = ({ item, index }: ListRenderItemInfo<ProductListItem>) => (
    <View style={[styles.cell, index % 2 === 1 && styles.right]}>
      <ProductTile
        product={item}
        index={index}
        category={category}
        tab={tab}
        navigation={navigation}
        isSelected={item.productId === seen}
        onOpen={rememberOpened}
        testID={listItemTestId(TEST_IDS.PLP_SCREEN.CATEGORY_PRODUCT_LIST.DY_LIST_ITEM_PRODUCT, index)}
      />
    </View>
  );

  const hasRibbon = products.slice(0, 2).some(({ isAlmostGone, isBestseller }) => isAlmostGone || isBestseller);
  const spacerHeight = headerHeightWhileInDisplay - DEVICE_WIDTH * (hasRibbon ? 0.006 : 0.05);

  return (
    <LongList
      data={products}
      numColumns={2}
      renderItem={renderItem}
      keyExtractor={keyExtractor}
      ListHeaderComponent={<HeaderSpace height={spacerHeight} />}
      ListFooterComponent={<ListFooter isLoading={showSpinner} />}
      onEndReachedThreshold={END_THRESHOLD}
      onEndReached={loadNextPage}
      {...scrollHandlers}
      scrollEventThrottle={16}
      contentContainerStyle={styles.content}
      testID="product-list"
    />
  );
});

/** Spacer below the floating header. Shows the brand's logo while the header is hidden. */
const HeaderSpace = ({ height }: { height: number }) => (
  <View style={[styles.header, { height }]}>
    <View style={[styles.logoArea, { height: height / 4 }]}>
      <AppImage source={ICONS.BRAND_LOGO} contentFit="contain" style={styles.logo} />
    </View>
  </View>
);

/** Has the same height with and without the text, so that the list doesn't move when more products arrive. */
const ListFooter = ({ isLoading }: { isLoading: boolean }) => (
  <View style={styles.footer}>
    {isLoading && (
      <Text style={styles.loading} role="status">
        {mergedTranslator.t('PLP.loadMoreProducts')}
      </Text>
    )}
  </View>
);

const styles = StyleSheet.create({
  content: { paddingTop: isiOS() ? 15 : 0, backgroundColor: COLORS.WHITE },
  cell: { alignItems: 'flex-start', paddingBottom: DEVICE_WIDTH * 0.045 },
  right: { alignItems: 'flex-end' },
  header: { justifyContent: 'flex-end' },
  // The padding moves the logo up. Otherwise the floating header wouldn't cover all of the logo on short screens.
  logoArea: { alignItems: 'center', justifyContent: 'center', paddingBottom: 6 },
  logo: { width: DEVICE_WIDTH * 0.3, height: 18, opacity: isTovrin() ? 0.3 : 0.35 },
  footer: { height: 78, justifyContent: 'center' },
  loading: { ...textStyles.body, color: COLORS.BOULDER, textAlign: 'center' },
});
