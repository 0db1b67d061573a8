import type { BottomSheetScrollViewMethods } from '@gorhom/bottom-sheet';
import { BottomSheetScrollView } from '@gorhom/bottom-sheet';
import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

import { isUSA } from '@/config/country';
import { ColorSelectorPDP } from '@/core/shared/ProductParts/ColorSelectorPDP';
import { DrawerHeader } from '@/core/shared/ProductParts/DrawerHeader';
import { PDPSectionLoader } from '@/core/shared/ProductParts/PDPSectionLoader';
import { useProductPageState } from '@/core/shared/ProductParts/productPageState';
import { isTapIgnored, startMoving } from '@/platform/movement';
import { moveScreenReaderInto, useScreenReader } from '@/platform/screenReader';
import type { RouteParams } from '@/routing/routeParams';
import { isProductLoaded } from '@/store/PDP';

import { HANDLE_HEIGHT, PageSheet, type PageSheetHandle, SHEET_UP } from './PageSheet';
import { Refs, scrollInTheFirstDrawer, startLongMovement } from './Refs';
import { sidewaysSwipes } from './sidewaysSwipes';
import type { SizeChoice } from './useSizeChoice';

export interface ProductSheetHandle {
  lower: () => void;
  raise: () => void;
  /** Out of the way of a picture that fills the page. */
  close: () => void;
  goToSizes: () => void;
}

interface ProductSheetProps {
  ref?: Ref<ProductSheetHandle>;
  params: RouteParams['ProductPage'];
  /** While it is down. */
  height: number;
  /** Where it stands: -1 gone, 0 down, 1 up. */
  animatedIndex: SharedValue<number>;
  isUp: boolean;
  onMove: (isUp: boolean) => void;
  onHeadHeight: (height: number) => void;
  /** Of the foot of the page, which lies over the sheet's end. */
  footHeight: number;
  choice: Pick<SizeChoice, 'selectColor' | 'colorChanging'>;
  addToWishlist: () => void;
  /** What there is to read and to choose under the colours. */
  children: ReactNode;
}

/** What loads above the reviews pushes them down: the page follows them until the customer moves on. */
function useWayToReviews(isSheetUp: boolean) {
  const areWanted = useRef(false);
  const follow = (isUp = isSheetUp) => {
    if (isUp && areWanted.current) scrollInTheFirstDrawer();
  };
  const go = () => {
    areWanted.current = true;
    // The sheet may have to come up first, and scrolls once it is there.
    startLongMovement();
    follow();
  };
  const leave = () => {
    areWanted.current = false;
  };
  return { go, follow, leave };
}

/** The sheet over the pictures: down it shows the product's head and colours, up everything else. */
export function ProductSheet({ ref, params, animatedIndex, isUp, choice, children, ...props }: ProductSheetProps) {
  const state = useProductPageState();
  const { product } = state;
  const sheet = useRef<PageSheetHandle>(null);
  const scroll = useRef<BottomSheetScrollViewMethods>(null);
  const [registerScroll] = useState(() => Refs.setRef('scroll'));
  const reviews = useWayToReviews(isUp);

  // A screen reader reaches and scrolls what lies below the screen's edge only while the sheet is up. Android's hands on
  // what two fingers do, which would pull it down.
  const isReadAloud = useScreenReader();
  const lowest = isReadAloud ? 1 : 0;
  const raise = () => sheet.current?.snapToIndex(1);
  // In a browser a page has no size while another one covers it, and its sheet may take itself for lowered.
  const isRaisedLater = useRef(false);
  // The head is tallest while the sheet is down.
  const [tallestHead, setTallestHead] = useState(0);
  const onHeadLayout = (headHeight: number) => {
    setTallestHead((known) => Math.max(known, headHeight));
    props.onHeadHeight(headHeight);
    // The sheet has to learn first how much room it has again.
    if (headHeight && isRaisedLater.current) setTimeout(raise, 100);
  };
  // The sheet may call an older `onMoved`, which knows an older `isUp`.
  const wasUp = useRef(isUp);
  const onMoved = (index: number, position: number) => {
    if (position === 0) {
      isRaisedLater.current = wasUp.current;
      return;
    }
    // On a slow machine it was raised too early, and has gone down since.
    const isDownAgain = isRaisedLater.current && index === 0;
    isRaisedLater.current = false;
    if (isDownAgain) {
      raise();
      return;
    }
    const hasComeDown = wasUp.current && index !== 1;
    wasUp.current = index === 1;
    props.onMove(index === 1);
    if (index === 1) {
      reviews.follow(true);
      return;
    }
    scroll.current?.scrollTo({ y: 0, animated: false });
    // While it is on its way up, it also reports its lower place when its head grows.
    if (hasComeDown) reviews.leave();
  };
  useImperativeHandle(ref, () => ({
    lower: () => sheet.current?.snapToIndex(lowest),
    raise,
    close: () => sheet.current?.close(),
    goToSizes() {
      startMoving();
      reviews.leave();
      raise();
      scroll.current?.scrollTo({ y: 0, animated: true });
      const firstSize = Refs.getRef('firstSize');
      if (firstSize) moveScreenReaderInto(firstSize);
    },
  }));

  // While the sheet is down, the colours reach to the foot of the page: it would cut the line below them in half.
  const colorsHeight = props.height - HANDLE_HEIGHT - tallestHead - props.footHeight - GAP;
  // The promotion from the tile only applies to the colour that was tapped.
  const promotion = (product?.id === params.id && params.promotion) || product?.promotionText;
  return (
    <PageSheet
      ref={sheet}
      index={lowest}
      snapPoints={[props.height, SHEET_UP]}
      animatedIndex={animatedIndex}
      enableContentPanningGesture={!!product && !isReadAloud}
      enableHandlePanningGesture={!isReadAloud}
      onChange={onMoved}
      pullUp={() => !isUp && raise()}
      // A second quick tap on the stars still means the reviews. A drag doesn't: see `onTouchMove`.
      onUse={() => !isTapIgnored() && reviews.leave()}
    >
      {product ? (
        <>
          <View style={styles.head} onLayout={({ nativeEvent: { layout } }) => onHeadLayout(layout.height)}>
            <DrawerHeader
              isPDP
              isLoaded={isProductLoaded(state)}
              name={product.name}
              product={product}
              badges={product.badges}
              finalSale={product.finalSale}
              promotion={promotion}
              overallReview={state.overallReview}
              selectedSize={state.selectedSize}
              selectedLength={state.selectedLength}
              bottomSheetIndex={animatedIndex}
              scrollTo={reviews.go}
              selectSizePressed={raise}
              addToWishlist={props.addToWishlist}
            />
          </View>
          <BottomSheetScrollView
            ref={(view) => {
              scroll.current = view;
              registerScroll(view);
            }}
            bounces={false}
            onContentSizeChange={() => reviews.follow()}
            onTouchMove={reviews.leave}
            automaticallyAdjustKeyboardInsets
            keyboardShouldPersistTaps="handled"
            contentContainerStyle={[styles.content, { paddingBottom: props.footHeight + 24 }]}
          >
            <View style={[styles.colors, { minHeight: colorsHeight }]} {...sidewaysSwipes}>
              <ColorSelectorPDP
                colorCode={product.colorCode}
                onSelectColor={choice.selectColor}
                disabled={choice.colorChanging}
                isLoaded={isProductLoaded(state)}
                promotion={params.promotion}
              />
            </View>
            {/* Reached by keyboard while it lies below the screen's edge. */}
            <View
              style={styles.information}
              onFocus={() => {
                reviews.leave();
                if (!isUp) raise();
              }}
            >
              {children}
            </View>
          </BottomSheetScrollView>
        </>
      ) : (
        <PDPSectionLoader sectionName="BottomSheet" />
      )}
    </PageSheet>
  );
}

/** Between the colours and what follows them. */
const GAP = 16;

const styles = StyleSheet.create({
  // What scrolls beneath it would otherwise touch the price. In the United States a second price has room there.
  head: { paddingHorizontal: 16, paddingBottom: isUSA() ? 0 : 12 },
  content: { gap: GAP },
  colors: { paddingHorizontal: 16 },
  information: { gap: 16 },
});
