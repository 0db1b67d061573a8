import { ThemeProvider } from '@react-navigation/native';
import { CardStyleInterpolators, TransitionPresets } from '@react-navigation/stack';
import { StatusBar } from 'react-native';

import { isTovrin } from '@/config/brand';
import { COLORS } from '@/constants/colors';
import { isAndroid } from '@/constants/device';
import { NAV } from '@/constants/navigation';
import { createAppStack } from '@/core/shared/stacks/createAppStack';
import { navigationBarHeader, noHeader, plainBar } from '@/core/shared/stacks/headers';
import { clearTheme, horizontalSlide } from '@/core/shared/stacks/transitions';
import { mergedTranslator } from '@/localisation';

import { screenOf } from '../screenOf';

const { MODALS, NAVIGATION_BAR } = NAV;
const Modal = createAppStack();

const close = { navigationBarIcons: { right: [NAVIGATION_BAR.CLOSE] } };
const closeWhite = { navigationBarIcons: { right: [NAVIGATION_BAR.CLOSE_WHITE] } };

const statusBarOnly = {
  header: () => <StatusBar barStyle="dark-content" backgroundColor={COLORS.WHITE} />,
};

/** The modal screens that all parts of the app can open. */
export const ModalStackScreens = () => {
  const chat = {
    ...close,
    navigationBarCenter: mergedTranslator.t('chatbot.header'),
    navigationBarStyles: plainBar(),
  };
  return (
    <ThemeProvider value={clearTheme}>
      <Modal.Navigator
        screenOptions={{
          ...horizontalSlide,
          ...navigationBarHeader,
          presentation: 'modal',
          gestureEnabled: false,
          cardStyle: { backgroundColor: COLORS.WHITE },
        }}
      >
        <Modal.Screen
          name={MODALS.STORE_INFORMATION}
          getComponent={screenOf(MODALS.STORE_INFORMATION)}
          options={{
            ...noHeader,
            // The screen shows its content in a sheet, which slides in by itself.
            animation: 'none',
            // Otherwise the previous screen of this stack would slide aside.
            cardStyleInterpolator: CardStyleInterpolators.forNoAnimation,
            cardStyle: { backgroundColor: COLORS.TRANSPARENT },
            detachPreviousScreen: false,
          }}
        />
        <Modal.Group screenOptions={noHeader}>
          <Modal.Screen name={MODALS.FORCE_UPDATE_MODAL} getComponent={screenOf(MODALS.FORCE_UPDATE_MODAL)} />
          <Modal.Screen name={MODALS.MAINTENANCE_MODAL} getComponent={screenOf(MODALS.MAINTENANCE_MODAL)} />
          <Modal.Screen name={MODALS.BOPIS_STORES_MODAL} getComponent={screenOf(MODALS.BOPIS_STORES_MODAL)} />
        </Modal.Group>
        <Modal.Screen
          name={MODALS.RECEIPT}
          getComponent={screenOf(MODALS.RECEIPT)}
          initialParams={
            isTovrin()
              ? { ...closeWhite, navigationBarStyles: plainBar(COLORS.MINE_SHAFT_GRAY) }
              : { ...close, navigationBarStyles: plainBar(COLORS.MERCURY_GRAY) }
          }
        />
        <Modal.Screen
          name={MODALS.ACCESS_DENIED_MODAL}
          getComponent={screenOf(MODALS.ACCESS_DENIED_MODAL)}
          initialParams={{
            navigationBarCenter: mergedTranslator.t('forms.newCreditCardScreen.navigationHeaderTitle'),
            navigationBarIcons: { left: [NAVIGATION_BAR.BACK_BUTTON] },
          }}
        />
        <Modal.Screen
          name={MODALS.TAG_SCANNER_MODAL}
          getComponent={screenOf(MODALS.TAG_SCANNER_MODAL)}
          initialParams={{ ...close, navigationBarCenter: mergedTranslator.t('tagScanner.title') }}
        />
        <Modal.Screen name={MODALS.CHATBOT_MODAL} getComponent={screenOf(MODALS.CHATBOT_MODAL)} initialParams={chat} />
        <Modal.Screen
          name={MODALS.SERVICE_CLOUD_CHAT}
          getComponent={screenOf(MODALS.SERVICE_CLOUD_CHAT)}
          initialParams={chat}
        />
        <Modal.Screen
          name={MODALS.QAV_WEBVIEW_MODAL}
          getComponent={screenOf(MODALS.QAV_WEBVIEW_MODAL)}
          initialParams={{ ...closeWhite, navigationBarStyles: plainBar(COLORS.MINE_SHAFT_GRAY) }}
        />
        <Modal.Screen
          name={MODALS.SMS_EMAIL_OPTIN}
          getComponent={screenOf(MODALS.SMS_EMAIL_OPTIN)}
          options={noHeader}
        />
        <Modal.Screen
          name={MODALS.SYTE_FILTER_SCREEN_NEW}
          getComponent={screenOf(MODALS.SYTE_FILTER_SCREEN_NEW)}
          initialParams={{ ...close, navigationBarStyles: plainBar() }}
        />
        <Modal.Screen
          name={MODALS.SYTE_NOT_FOUND}
          getComponent={screenOf(MODALS.SYTE_NOT_FOUND)}
          initialParams={{ navigationBarStyles: plainBar() }}
        />
        <Modal.Screen
          name={MODALS.PHONE_CALL_MODAL}
          getComponent={screenOf(MODALS.PHONE_CALL_MODAL)}
          initialParams={{ navigationBarStyles: plainBar(COLORS.TRANSPARENT) }}
          options={{
            ...(isAndroid() ? TransitionPresets.FadeFromBottomAndroid : TransitionPresets.DefaultTransition),
            cardStyle: { backgroundColor: COLORS.HALF_TRANSPARENT },
            cardOverlayEnabled: true,
            detachPreviousScreen: false,
          }}
        />
        <Modal.Screen
          name={MODALS.SHOP_SIMILAR}
          getComponent={screenOf(MODALS.SHOP_SIMILAR)}
          options={{
            ...noHeader,
            gestureEnabled: true,
            cardStyle: { backgroundColor: COLORS.TRANSPARENT },
            detachPreviousScreen: false,
          }}
        />
        <Modal.Group screenOptions={statusBarOnly}>
          <Modal.Screen name={MODALS.SUBMIT_REVIEW} getComponent={screenOf(MODALS.SUBMIT_REVIEW)} />
          <Modal.Screen name={MODALS.SUBMIT_REVIEW_SUCCESS} getComponent={screenOf(MODALS.SUBMIT_REVIEW_SUCCESS)} />
        </Modal.Group>
      </Modal.Navigator>
    </ThemeProvider>
  );
};
