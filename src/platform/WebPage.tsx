import { StyleSheet } from 'react-native';
import { WebView } from 'react-native-webview';

interface WebPageProps {
  url: string;
  /** Called with each URL that the page navigates to. */
  onNavigate?: (url: string) => void;
  onError?: (message: string) => void;
}

export function WebPage({ url, onNavigate, onError }: WebPageProps) {
  return (
    <WebView
      source={{ uri: url }}
      style={styles.page}
      startInLoadingState
      onNavigationStateChange={(state) => onNavigate?.(state.url)}
      onError={(event) => onError?.(event.nativeEvent.description)}
    />
  );
}

const styles = StyleSheet.create({ page: { flex: 1 } });
