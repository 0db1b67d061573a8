import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { COLORS } from '@/constants/colors';

/** A large white spinner in the middle of the space it is given. */
export function QAVActivityIndicator({ backgroundColor = COLORS.WHITE }: { backgroundColor?: string }) {
  return (
    <View style={[styles.block, { backgroundColor }]} role="progressbar">
      <ActivityIndicator size="large" color={COLORS.WHITE} />
    </View>
  );
}

const styles = StyleSheet.create({ block: { flex: 1, alignItems: 'center', justifyContent: 'center' } });
