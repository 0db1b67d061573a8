import { useEffect, useRef } from 'react';

import { mayFollow, type PageLimits } from './followedLinks';

interface WebPageProps extends PageLimits {
  url: string;
  onLoaded?: () => void;
  /** Frames have what the browser gives them. */
  isVendorPage?: boolean;
  /** Browsers say it by themselves. */
  referrer?: string;
}

/**
 * The links of a cross-origin iframe can't be held back. Pages that support it post `{follows: address}` to the
 * parent window instead of following a link.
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
