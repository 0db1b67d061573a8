import { type ReactNode, useRef } from 'react';
import { ScrollView, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { COLORS } from '@/constants/colors';
import { DEVICE_WIDTH } from '@/constants/device';
import { useFormScrolling } from '@/core/components/inputs/useKeyboardInset';

import { useBottomInset } from './screenEdges';

interface PartProps {
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

interface LayoutModalBodyProps extends PartProps {
  showVerticalScrollIndicator?: boolean;
  showHorizontalScrollIndicator?: boolean;
}

/** The frame of a modal panel. Its parts are `Header` (for the close button), a scrolling `Body` and `Footer`. */
export function LayoutModal({ children, style }: PartProps) {
  return <View style={[styles.panel, style]}>{children}</View>;
}

LayoutModal.Header = function LayoutModalHeader({ children, style }: PartProps) {
  return <View style={[styles.header, style]}>{children}</View>;
};

LayoutModal.Body = function LayoutModalBody({
  children,
  style,
  showVerticalScrollIndicator,
  showHorizontalScrollIndicator,
}: LayoutModalBodyProps) {
  const paddingBottom = useBottomInset() + 20;
  const fields = useRef<ScrollView>(null);
  const scrolling = useFormScrolling(fields);
  return (
    <ScrollView
      ref={fields}
      {...scrolling}
      contentContainerStyle={[{ paddingBottom }, style]}
      showsVerticalScrollIndicator={showVerticalScrollIndicator}
      showsHorizontalScrollIndicator={showHorizontalScrollIndicator}
      keyboardShouldPersistTaps="handled"
    >
      {children}
    </ScrollView>
  );
};

LayoutModal.Footer = function LayoutModalFooter({ children, style }: PartProps) {
  return <View style={style}>{children}</View>;
};

const styles = StyleSheet.create({
  panel: {
    width: DEVICE_WIDTH,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLORS.WHITE,
    elevation: 5,
    shadowColor: COLORS.BLACK,
    shadowOffset: { width: 0, height: 2 },
    shadowOpacity: 0.25,
    shadowRadius: 4,
  },
  header: {
    width: '100%',
    alignItems: 'flex-end',
    paddingTop: 5,
    paddingHorizontal: 20,
    paddingBottom: 20,
  },
});
