import { StyleSheet, View } from 'react-native';

import { useIsCovered } from './movement';

/** Lies over everything beside it, and takes all touches while nobody can mean what lies there. */
export const TouchShield = () => useIsCovered() && <View style={styles.shield} />;

const styles = StyleSheet.create({
  // Nobody sees this colour, but without one phones make no native view of an empty element, and Android's gestures
  // reach what lies below.
  shield: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(0, 0, 0, 0.004)' },
});
