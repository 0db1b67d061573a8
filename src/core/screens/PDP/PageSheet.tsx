import BottomSheet, { type BottomSheetProps } from '@gorhom/bottom-sheet';
import type { ReactNode, Ref } from 'react';
import { StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { onWheel } from '@/core/components/inputs/browserKeys';

/** How far a sheet of the product page can be pulled up. */
export const SHEET_UP = '91%';
export const HANDLE_HEIGHT = 21;

export type PageSheetHandle = BottomSheet;

interface PageSheetProps extends BottomSheetProps {
  ref?: Ref<PageSheetHandle>;
  children: ReactNode;
  /** Called when a mouse wheel turns over the sheet as if to scroll down. */
  pullUp?: () => void;
  /** Called when a touch, a click or a turn of the wheel begins on the sheet. */
  onUse?: () => void;
}

/** A sheet over the pictures of the product page. */
export const PageSheet = ({ ref, children, pullUp, onUse, ...props }: PageSheetProps) => (
  <BottomSheet
    ref={ref}
    enableDynamicSizing={false}
    enableOverDrag={false}
    // Otherwise a screen reader takes the sheet for one single thing.
    accessible={false}
    handleComponent={Handle}
    backgroundComponent={Ground}
    {...props}
  >
    <View
      style={styles.fill}
      onStartShouldSetResponderCapture={() => {
        onUse?.();
        return false;
      }}
      {...onWheel((isDown) => {
        onUse?.();
        if (isDown) pullUp?.();
      })}
    >
      {children}
    </View>
  </BottomSheet>
);

const Handle = () => (
  <View style={styles.handle} aria-hidden>
    <View style={styles.line} />
  </View>
);

const Ground = () => <View style={styles.ground} />;

const styles = StyleSheet.create({
  fill: { flex: 1 },
  handle: { height: HANDLE_HEIGHT, alignItems: 'center', justifyContent: 'center' },
  line: { width: 48, height: 1, backgroundColor: COLORS.BLACK },
  ground: {
    ...StyleSheet.absoluteFill,
    borderTopLeftRadius: 18,
    borderTopRightRadius: 18,
    backgroundColor: COLORS.WHITE,
  },
});
