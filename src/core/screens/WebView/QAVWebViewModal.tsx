import { StyleSheet, View } from 'react-native';

import { SCREEN_NAME } from '@/analytics/screenViews';
import { COLORS } from '@/constants/colors';
import { EmptyBody } from '@/core/components/layout/EmptyBody';
import { useScreenViewAnalytics } from '@/core/shared/useScreenViewAnalytics';
import { mergedTranslator } from '@/localisation';
import { WebPage } from '@/platform/WebPage';
import type { RouteParams } from '@/routing/routeParams';

const isWebAddress = (url: string): boolean => /^https?:\/\/[^/]/i.test(url);

/** In-app web view without an address bar. Only http(s) URLs may be opened in it. */
export function QAVWebViewModal({ route }: { route: { params: RouteParams['QAVWebViewModal'] } }) {
  useScreenViewAnalytics(SCREEN_NAME.EXTERNAL_URL_SCREEN);
  const { url } = route.params;

  return (
    <View style={styles.screen}>
      {isWebAddress(url) ? (
        <WebPage url={url} />
      ) : (
        <EmptyBody>
          <EmptyBody.Description>{mergedTranslator.t('global.error.errorMessage')}</EmptyBody.Description>
        </EmptyBody>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { flex: 1, backgroundColor: COLORS.WHITE } });
