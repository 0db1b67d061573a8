import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { Animated, StyleSheet } from 'react-native';

import likeIcon from '@/assets/core/wishlist/like-icon.png';
import { COLORS } from '@/constants/colors';
import { useNativeDriver } from '@/core/components/motion/nativeDriver';

export interface LikeAnimationHandle {
  play: () => void;
}

/** The heart animation on top of a picture. Renders nothing while idle. */
export function LikeAnimation({ ref }: { ref: Ref<LikeAnimationHandle> }) {
  const [value] = useState(() => new Animated.Value(0));
  const [isPlaying, setPlaying] = useState(false);
  const run = useRef(0);

  useImperativeHandle(ref, () => ({
    play: () => {
      const current = ++run.current;
      setPlaying(true);
      const springTo = (toValue: number) => Animated.spring(value, { toValue, useNativeDriver });
      Animated.sequence([springTo(1), Animated.delay(500), springTo(0)]).start(() => {
        if (run.current === current) setPlaying(false);
      });
    },
  }));

  if (!isPlaying) return null;
  const scale = value.interpolate({ inputRange: [0, 1], outputRange: [0, 1], extrapolateLeft: 'clamp' });
  return (
    <Animated.Image
      source={likeIcon}
      resizeMode="contain"
      style={[styles.picture, { transform: [{ scale }] }]}
      aria-hidden
    />
  );
}

const styles = StyleSheet.create({
  picture: {
    position: 'absolute',
    width: '100%',
    height: '100%',
    pointerEvents: 'none',
    shadowColor: COLORS.BLACK,
    shadowOffset: { width: 0, height: 4 },
    shadowOpacity: 0.3,
    shadowRadius: 8,
  },
});
