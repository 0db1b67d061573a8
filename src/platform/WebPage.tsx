import { useEffect, useState } from 'react';
import { PermissionsAndroid, StyleSheet } from 'react-native';
import { WebView, type WebViewProps } from 'react-native-webview';

import { isPage, mayFollow, type PageLimits } from './followedLinks';
import { openUrl } from './links';
import { os } from './os';

interface WebPageProps extends PageLimits {
  url: string;
  onLoaded?: () => void;
  /** For a vendor's page: it keeps its cookies and takes pictures from the phone. */
  isVendorPage?: boolean;
  /** Who shows the page: video players refuse to play without it. */
  referrer?: string;
}

const vendorAccess: WebViewProps = {
  allowFileAccess: true,
  thirdPartyCookiesEnabled: true,
  sharedCookiesEnabled: true,
};

// Android's web view hands the app's own permissions to every page, without a question.
const withoutDevices: WebViewProps = {
  mediaCapturePermissionGrantType: 'deny',
  injectedJavaScriptBeforeContentLoaded: `for (const name of ['mediaDevices', 'getUserMedia', 'webkitGetUserMedia', 'geolocation'])
    delete Navigator.prototype[name];`,
};

export function WebPage({ url, isOwnPage, mayOpen, onLoaded, isVendorPage, referrer }: WebPageProps) {
  const [isLeft, setLeft] = useState(false);

  useEffect(() => {
    if (!isVendorPage || os !== 'android') return;
    // Without it Android offers the page stored pictures only. iOS asks by itself.
    PermissionsAndroid.request('android.permission.CAMERA').catch(() => undefined);
  }, [isVendorPage]);

  if (isLeft) return null;
  return (
    <WebView
      source={{ uri: url, headers: referrer ? { Referer: referrer } : undefined }}
      style={styles.page}
      startInLoadingState
      // `mayFollow` decides. Addresses that aren't on this list would go to other apps without asking it.
      originWhitelist={['*']}
      // Frames inside a page may show whatever it likes. Android asks for whole pages only, and doesn't say so.
      onShouldStartLoadWithRequest={({ url: link, isTopFrame }) =>
        mayFollow(link, { isOwnPage: (page) => isTopFrame === false || isOwnPage(page), mayOpen })
      }
      // Android doesn't ask about forms that are sent, nor wait long for an answer.
      onNavigationStateChange={({ url: shown }) => {
        if (!isPage(shown) || isOwnPage(shown)) return;
        setLeft(true);
        openUrl(shown).catch(() => undefined);
      }}
      onLoadEnd={onLoaded}
      // Links that ask for a window of their own are asked about, too.
      setSupportMultipleWindows={false}
      geolocationEnabled={false}
      {...(isVendorPage ? vendorAccess : withoutDevices)}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
