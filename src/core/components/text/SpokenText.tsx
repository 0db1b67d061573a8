import { useEffect, useRef } from 'react';
import { Text, type TextProps } from 'react-native';

import { announce } from '@/platform/screenReader';

/**
 * Makes an iPhone's screen reader announce a text as soon as it appears. The view that shows the text also needs
 * `aria-live`, for Android and browsers.
 */
export function useSpoken(text: string | null | undefined): void {
  useEffect(() => {
    if (text) announce(text);
  }, [text]);
}

/** A text that a screen reader announces each time it changes, such as a number of results. */
export function ChangingText({ children, ...props }: Omit<TextProps, 'children'> & { children: string }) {
  const told = useRef(children);
  useEffect(() => {
    if (children !== told.current) announce(children);
    told.current = children;
  }, [children]);
  return (
    <Text aria-live="polite" {...props}>
      {children}
    </Text>
  );
}

/** A text that a screen reader announces as soon as it appears, such as an error or a confirmation. */
export function SpokenText({ children, ...props }: Omit<TextProps, 'children'> & { children: string }) {
  useSpoken(children);
  return (
    <Text role="alert" aria-live="polite" {...props}>
      {children}
    </Text>
  );
}
