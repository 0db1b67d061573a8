import { useEffect, useState } from 'react';
import { PermissionsAndroid, StyleSheet } from 'react-native';
import { WebView, type WebViewProps } from 'react-native-webview';

import { isPage, mayFollow, type PageLimits } from './followedLinks';
import { openUrl } from './links';
import { os } from './os';
import { outsideFlow } from './outsideFlow';

interface WebPageProps extends PageLimits {
  url: string;
  onLoaded?: () => void;
  /** True for a vendor's page that may use the camera and the app's cookies, such as the chatbot. */
  isVendorPage?: boolean;
  /** The referrer to send. Video players refuse to play without one. */
  referrer?: string;
}

const vendorAccess: WebViewProps = {
  allowFileAccess: true,
  thirdPartyCookiesEnabled: true,
  sharedCookiesEnabled: true,
};

// Blocks camera, microphone and location. On Android, every page would otherwise get the app's own permissions without
// a prompt.
const withoutDevices: WebViewProps = {
  mediaCapturePermissionGrantType: 'deny',
  injectedJavaScriptBeforeContentLoaded: `for (const name of ['mediaDevices', 'getUserMedia', 'webkitGetUserMedia', 'geolocation'])
    delete Navigator.prototype[name];`,
};

export function WebPage({ url, isOwnPage, mayOpen, onLoaded, isVendorPage, referrer }: WebPageProps) {
  const [isLeft, setLeft] = useState(false);

  useEffect(() => {
    if (!isVendorPage || os !== 'android') return;
    // Without this permission, Android lets the page use stored pictures only. iOS shows the prompt by itself.
    outsideFlow(() => PermissionsAndroid.request('android.permission.CAMERA')).catch(() => undefined);
  }, [isVendorPage]);

  if (isLeft) return null;
  return (
    <WebView
      source={{ uri: url, headers: referrer ? { Referer: referrer } : undefined }}
      style={styles.page}
      startInLoadingState
      // `mayFollow` checks all addresses. Without the wildcard, the web view would open some of them in other apps
      // unchecked.
      originWhitelist={['*']}
      // Frames inside a page may load any address. Compare with `false`: Android reports only top-level pages, and
      // leaves `isTopFrame` undefined.
      onShouldStartLoadWithRequest={({ url: link, isTopFrame }) =>
        mayFollow(link, { isOwnPage: (page) => isTopFrame === false || isOwnPage(page), mayOpen })
      }
      // Android loads some pages without the check above, for example after a form was submitted. If the page belongs
      // to another site, close the web view and open the page in the browser.
      onNavigationStateChange={({ url: shown }) => {
        if (!isPage(shown) || isOwnPage(shown)) return;
        setLeft(true);
        openUrl(shown).catch(() => undefined);
      }}
      onLoadEnd={onLoaded}
      // Open links for a new window in this web view, so that they are checked too.
      setSupportMultipleWindows={false}
      geolocationEnabled={false}
      {...(isVendorPage ? vendorAccess : withoutDevices)}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
