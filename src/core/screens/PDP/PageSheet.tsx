import BottomSheet, { type BottomSheetProps } from '@gorhom/bottom-sheet';
import type { Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';

/** How far a sheet of the product page can be pulled up. */
export const SHEET_UP = '91%';
export const HANDLE_HEIGHT = 21;

export type PageSheetHandle = BottomSheet;

/** A sheet over the pictures of the product page. */
export const PageSheet = ({ ref, ...props }: BottomSheetProps & { ref?: Ref<PageSheetHandle> }) => (
  <BottomSheet
    ref={ref}
    enableDynamicSizing={false}
    enableOverDrag={false}
    // Otherwise a screen reader takes the sheet for one single thing.
    accessible={false}
    handleComponent={Handle}
    backgroundComponent={Ground}
    {...props}
  />
);

const Handle = () => (
  <View style={styles.handle} aria-hidden>
    <View style={styles.line} />
  </View>
);

const Ground = () => <View style={styles.ground} />;

const styles = StyleSheet.create({
  handle: { height: HANDLE_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  line: { width: 48, height: 1, backgroundColor: COLORS.BLACK },
  ground: {
    ...StyleSheet.absoluteFill,
    borderTopLeftRadius: 18,
    borderTopRightRadius: 18,
    backgroundColor: COLORS.WHITE,
  },
});
