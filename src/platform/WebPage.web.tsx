import { useEffect, useRef } from 'react';

interface WebPageProps {
  url: string;
  /** Called with each URL that the page navigates to. */
  onNavigate?: (url: string) => void;
  onError?: (message: string) => void;
}

/**
 * The URL of a cross-origin iframe can't be read. Pages that support it post their URL to the parent
 * window as `{navigatedTo: address}`.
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
