import type { StackScreenProps } from '@react-navigation/stack';
import { ScrollView, StyleSheet } from 'react-native';

import { SCREEN_NAME } from '@/analytics/screenViews';
import { FeatureFlags, isFeatureActive } from '@/config/featureFlags';
import { isAndroid } from '@/constants/device';
import { KEYS, MODALS, STACKS } from '@/constants/navigation';
import { MenuRow } from '@/core/components/buttons/MenuRow';
import { LayoutScreen } from '@/core/components/layout/LayoutScreen';
import { openChatScreen, selectChatToRender } from '@/core/shared/ChatButton';
import { useScreenViewAnalytics } from '@/core/shared/useScreenViewAnalytics';
import { mergedTranslator, type TextKey } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';
import { useAppSelector } from '@/store';
import { getWebURL } from '@/utilities/webAddresses';

import { callCustomerService } from './callCustomerService';

interface Way {
  title: TextKey;
  open: () => void;
}

/** Lists the ways to get help. */
export function HelpScreen({ navigation }: StackScreenProps<RouteParams, 'HelpScreen'>) {
  useScreenViewAnalytics(SCREEN_NAME.HELP);
  const chat = useAppSelector(selectChatToRender);
  const hasContactForm = useAppSelector(({ featureFlags }) =>
    isFeatureActive(featureFlags, FeatureFlags.ServiceCloudContactUsForm),
  );

  const openPage = (page: string) =>
    navigation.navigate(STACKS.MODALS_STACK, { screen: MODALS.QAV_WEBVIEW_MODAL, params: { url: getWebURL(page) } });
  const call = () => {
    // iOS asks for confirmation before a call. On Android, a screen of the app does this.
    if (isAndroid()) navigation.navigate(STACKS.MODALS_STACK, { screen: MODALS.PHONE_CALL_MODAL });
    else void callCustomerService();
  };
  const findStore = () => navigation.navigate(STACKS.STORE_LOCATOR_STACK, { screen: KEYS.STORE_FINDER });

  const ways: Way[] = [
    { title: 'profile.help.call', open: call },
    { title: 'profile.help.findAStore', open: findStore },
    { title: 'profile.help.FAQ', open: () => openPage('FAQ.html') },
    { title: 'profile.help.returnPolicy', open: () => openPage('return-policy.html') },
  ];
  if (chat) ways.unshift({ title: 'profile.help.chat', open: () => openChatScreen(chat) });
  if (hasContactForm) ways.push({ title: 'forms.contactUs.title', open: () => navigation.navigate(KEYS.CONTACT_US) });

  return (
    <LayoutScreen style={styles.screen}>
      <LayoutScreen.Header>{mergedTranslator.t('profile.help.screenTitle')}</LayoutScreen.Header>
      <ScrollView bounces={false} contentContainerStyle={styles.list}>
        {ways.map(({ title, open }) => (
          <MenuRow key={title} title={mergedTranslator.t(title)} onPress={open} testID={title} />
        ))}
      </ScrollView>
    </LayoutScreen>
  );
}

const styles = StyleSheet.create({
  screen: { justifyContent: 'flex-start' },
  // The tab bar floats over the end of the page.
  list: { paddingBottom: 120 },
});
