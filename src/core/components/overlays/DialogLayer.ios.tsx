import { StyleSheet, View } from 'react-native';
import { FullWindowOverlay } from 'react-native-screens';

import type { DialogLayerProps } from './dialogLayerProps';

/** iOS shows no second modal from the root while a screen has one open; this layer lies over both. */
export function DialogLayer({ children }: DialogLayerProps) {
  return (
    <FullWindowOverlay>
      <View style={StyleSheet.absoluteFill}>{children}</View>
    </FullWindowOverlay>
  );
}
