import { useEffect, useRef } from 'react';
import { Text, type TextProps } from 'react-native';

import { announce } from '@/platform/screenReader';

/** Has a screen reader say a text as soon as it appears. The view around it needs `aria-live` besides. */
export function useSpoken(text: string | null | undefined): void {
  useEffect(() => {
    if (text) announce(text);
  }, [text]);
}

/** A text of which a screen reader says each change, such as how many there are now. */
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

/** A text that a screen reader says as soon as it appears: what went wrong, or what has been done. */
export function SpokenText({ children, ...props }: Omit<TextProps, 'children'> & { children: string }) {
  useSpoken(children);
  return (
    <Text role="alert" aria-live="polite" {...props}>
      {children}
    </Text>
  );
}
