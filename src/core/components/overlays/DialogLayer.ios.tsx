import { useEffect } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';

import { useWindowMovement } from '@/platform/movement';
import { TouchShield } from '@/platform/TouchShield';

import type { DialogLayerProps } from './dialogLayerProps';

/** iOS can't present a second modal while a screen shows one, so this layer uses a window overlay above all modals. */
export function DialogLayer({ children, onRequestClose }: DialogLayerProps) {
  useWindowMovement(true);
  // Close the keyboard, which would cover this layer.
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
