import { useEffect, useRef } from 'react';

import { mayFollow } from './followedLinks';

interface WebPageProps {
  url: string;
  /** Called with each URL that the page navigates to. */
  onNavigate?: (url: string) => void;
  onError?: (message: string) => void;
  onLoaded?: () => void;
  /** Asked before the page follows a link; with false it stays where it is. */
  mayOpen?: (url: string) => boolean;
  /** Frames have what the browser gives them. */
  isVendorPage?: boolean;
  /** Browsers say it by themselves. */
  referrer?: string;
}

/**
 * The URL of a cross-origin iframe can't be read, nor its links be held back. Pages that support it post
 * to the parent window: `{navigatedTo: address}` after, or `{follows: address}` instead of following a link.
 */
export function WebPage({ url, onNavigate, onError, onLoaded, mayOpen }: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);

  useEffect(() => {
    const onMessage = (event: MessageEvent<{ navigatedTo?: unknown; follows?: unknown } | null>) => {
      if (!frame.current || event.source !== frame.current.contentWindow) return;
      const { navigatedTo, follows } = event.data ?? {};
      if (typeof navigatedTo === 'string') onNavigate?.(navigatedTo);
      if (typeof follows === 'string' && mayFollow(follows, mayOpen) && /^https?:/i.test(follows)) {
        frame.current.src = follows;
      }
    };
    window.addEventListener('message', onMessage);
    return () => window.removeEventListener('message', onMessage);
  }, [mayOpen, onNavigate]);

  return (
    <iframe
      ref={frame}
      src={url}
      title={url}
      style={{ flex: 1, width: '100%', height: '100%', border: 0 }}
      onLoad={() => {
        onNavigate?.(url);
        onLoaded?.();
      }}
      onError={() => onError?.('The page could not be loaded.')}
    />
  );
}
