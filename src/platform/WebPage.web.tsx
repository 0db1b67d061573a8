import { useEffect, useRef } from 'react';

interface WebPageProps {
  url: string;
  /** Told each address that the page goes to. */
  onNavigate?: (url: string) => void;
  onError?: (message: string) => void;
}

/**
 * A frame hides where a page of another host has gone. Pages that want to be followed post
 * {navigatedTo: address} to the window around them.
 */
export function WebPage({ url, onNavigate, onError }: WebPageProps) {
  const frame = useRef<HTMLIFrameElement>(null);

  useEffect(() => {
    const onMessage = (event: MessageEvent<{ navigatedTo?: unknown } | null>) => {
      if (event.source !== frame.current?.contentWindow) return;
      const address = event.data?.navigatedTo;
      if (typeof address === 'string') onNavigate?.(address);
    };
    window.addEventListener('message', onMessage);
    return () => window.removeEventListener('message', onMessage);
  }, [onNavigate]);

  return (
    <iframe
      ref={frame}
      src={url}
      title={url}
      style={{ flex: 1, width: '100%', height: '100%', border: 0 }}
      onLoad={() => onNavigate?.(url)}
      onError={() => onError?.('The page could not be loaded.')}
    />
  );
}
