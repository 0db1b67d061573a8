import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';

/** A large spinner in the middle of the space it is given: white, or black on the usual white ground. */
export function QAVActivityIndicator({ backgroundColor }: { backgroundColor?: string }) {
  return (
    <View style={[styles.block, { backgroundColor: backgroundColor ?? COLORS.WHITE }]} role="progressbar">
      <ActivityIndicator size="large" color={backgroundColor ? COLORS.WHITE : COLORS.BLACK} />
    </View>
  );
}

const styles = StyleSheet.create({ block: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
