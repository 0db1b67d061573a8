import { useEffect, useRef } from 'react';

import { mayFollow, type PageLimits } from './followedLinks';

interface WebPageProps extends PageLimits {
  url: string;
  onLoaded?: () => void;
  /** Has no effect: frames show the browser's error page. */
  errorPage: unknown;
  /** Has no effect: frames get their permissions from the browser. */
  isVendorPage?: boolean;
  /** Never called: frames don't report which page they show. */
  onLeft?: () => void;
  /** Has no effect: browsers send the referrer themselves. */
  referrer?: string;
}

/**
 * The app can't intercept links in a cross-origin iframe. Instead, the local shop's chatbot page sends
 * `{follows: address}` to the app when a link is pressed.
 */
export function WebPage({ url, isOwnPage, mayOpen, onLoaded }: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);

  useEffect(() => {
    const onMessage = (event: MessageEvent<{ follows?: unknown } | null>) => {
      if (!frame.current || event.source !== frame.current.contentWindow) return;
      const { follows } = event.data ?? {};
      if (typeof follows === 'string' && mayFollow(follows, { isOwnPage, mayOpen }) && /^https?:/i.test(follows)) {
        frame.current.src = follows;
      }
    };
    window.addEventListener('message', onMessage);
    return () => window.removeEventListener('message', onMessage);
  }, [isOwnPage, mayOpen]);

  return (
    <iframe
      ref={frame}
      src={url}
      title={url}
      style={{ flex: 1, width: '100%', height: '100%', border: 0 }}
      onLoad={onLoaded}
    />
  );
}
