import { useEffect } from 'react';
import { PermissionsAndroid, StyleSheet } from 'react-native';
import { WebView, type WebViewProps } from 'react-native-webview';

import { mayFollow } from './followedLinks';
import { os } from './os';

interface WebPageProps {
  url: string;
  /** Called with each URL that the page navigates to. */
  onNavigate?: (url: string) => void;
  onError?: (message: string) => void;
  onLoaded?: () => void;
  /** Asked before the page follows a link; with false it stays where it is. */
  mayOpen?: (url: string) => boolean;
  /** For a vendor's page: it keeps its cookies, takes pictures from the phone and opens its windows here. */
  isVendorPage?: boolean;
  /** Who shows the page: video players refuse to play without it. */
  referrer?: string;
}

const vendorAccess: WebViewProps = {
  allowFileAccess: true,
  thirdPartyCookiesEnabled: true,
  sharedCookiesEnabled: true,
  setSupportMultipleWindows: false,
};

export function WebPage({ url, onNavigate, onError, onLoaded, mayOpen, isVendorPage, referrer }: WebPageProps) {
  useEffect(() => {
    if (!isVendorPage || os !== 'android') return;
    // Without it Android offers the page stored pictures only. iOS asks by itself.
    PermissionsAndroid.request('android.permission.CAMERA').catch(() => undefined);
  }, [isVendorPage]);

  return (
    <WebView
      source={{ uri: url, headers: referrer ? { Referer: referrer } : undefined }}
      style={styles.page}
      startInLoadingState
      // `mayFollow` decides. Addresses that aren't on this list would go to other apps without asking it.
      originWhitelist={['*']}
      onShouldStartLoadWithRequest={(request) => mayFollow(request.url, mayOpen)}
      onNavigationStateChange={(state) => onNavigate?.(state.url)}
      onError={(event) => onError?.(event.nativeEvent.description)}
      onLoadEnd={onLoaded}
      {...(isVendorPage && vendorAccess)}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
