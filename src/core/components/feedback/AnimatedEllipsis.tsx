import { useEffect, useState } from 'react';
import { Animated, type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';

import { useNativeDriver } from '@/core/components/motion/nativeDriver';

interface AnimatedEllipsisProps {
  numberOfDots?: number;
  minOpacity?: number;
  /** Milliseconds that each dot takes to fade in or out. */
  animationDelay?: number;
  style?: StyleProp<TextStyle>;
  textContainer?: StyleProp<ViewStyle>;
  buttonContentStyles?: StyleProp<ViewStyle>;
}

/** Dots that fade in from left to right, then fade out from left to right, in a loop. */
export function AnimatedEllipsis({
  numberOfDots = 3,
  minOpacity = 0,
  animationDelay = 300,
  style,
  textContainer,
  buttonContentStyles,
}: AnimatedEllipsisProps) {
  const [dots] = useState(() => Array.from({ length: numberOfDots }, () => new Animated.Value(minOpacity)));

  useEffect(() => {
    let isStopped = false;
    const animateDot = (index: number, toValue: number): void => {
      const dot = dots[index];
      if (isStopped || !dot) return;
      Animated.timing(dot, { toValue, duration: animationDelay, useNativeDriver }).start(() => {
        if (index + 1 < dots.length) animateDot(index + 1, toValue);
        else animateDot(0, toValue === 1 ? minOpacity : 1);
      });
    };
    animateDot(0, 1);
    return () => {
      isStopped = true;
      dots.forEach((dot) => dot.stopAnimation());
    };
  }, [dots, animationDelay, minOpacity]);

  return (
    <View style={[styles.row, textContainer, buttonContentStyles]} aria-hidden>
      {dots.map((opacity, index) => (
        <Animated.Text key={index} style={[style, { opacity }]}>
          {' .'}
        </Animated.Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({ row: { flexDirection: 'row' } });
