import { useEffect } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';

import { useWindowMovement } from '@/platform/movement';
import { TouchShield } from '@/platform/TouchShield';

import type { DialogLayerProps } from './dialogLayerProps';

/** iOS can't present a second modal from the root while a screen shows one; this layer is above both. */
export function DialogLayer({ children, onRequestClose }: DialogLayerProps) {
  useWindowMovement(true);
  // It would lie over this layer, too.
  useEffect(() => Keyboard.dismiss(), []);
  return (
    <FullWindowOverlay>
      <View style={StyleSheet.absoluteFill} collapsable={false} onAccessibilityEscape={onRequestClose}>
        {children}
        <TouchShield />
      </View>
    </FullWindowOverlay>
  );
}
