import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';

/** A large, centred spinner: black on white by default, white if a background colour is given. */
export function QAVActivityIndicator({ backgroundColor }: { backgroundColor?: string }) {
  return (
    <View style={[styles.block, { backgroundColor: backgroundColor ?? COLORS.WHITE }]} role="progressbar">
      <ActivityIndicator size="large" color={backgroundColor ? COLORS.WHITE : COLORS.BLACK} />
    </View>
  );
}

const styles = StyleSheet.create({ block: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
