import { StackActions } from '@react-navigation/native';
import type { StackHeaderProps, StackNavigationOptions } from '@react-navigation/stack';
import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';

import { COLORS } from '@/constants/colors';
import { NAV } from '@/constants/navigation';
import { TEST_IDS } from '@/constants/testIds';
import { CaptionButton } from '@/core/components/buttons/CaptionButton';
import { HeaderProfile } from '@/core/components/layout/HeaderProfile';
import { textStyles } from '@/core/components/text/textStyles';
import { leaveForSavedCards } from '@/core/screens/Payment/AddCard/leaveForSavedCards';
import { ChatButton } from '@/core/shared/ChatButton';
import { BackButton } from '@/core/shared/header/BackButton';
import { CartButton } from '@/core/shared/header/CartButton';
import { createAppStack } from '@/core/shared/stacks/createAppStack';
import { horizontalSlide } from '@/core/shared/stacks/transitions';
import { mergedTranslator } from '@/localisation';
import { useAppDispatch } from '@/store';
import { resetAddressForm } from '@/store/profile';

import { screenOf } from '../screenOf';

const { KEYS } = NAV;
const Profile = createAppStack();

const profileHeader = (
  left: ((screen: StackHeaderProps) => ReactNode) | undefined,
  right: (screen: StackHeaderProps) => ReactNode,
): StackNavigationOptions => ({
  header: (screen) => <HeaderProfile leftIcon={left?.(screen)} rightIcon={right(screen)} />,
});

const back = ({ navigation }: StackHeaderProps) => <BackButton navigation={navigation} />;

const chat = () => <ChatButton testID={TEST_IDS.PROFILE_SCREEN.HEADER_BUTTON_CHAT} />;

const bag = (testID?: string) =>
  function Bag({ navigation, route }: StackHeaderProps) {
    return <CartButton navigation={navigation} route={route} testID={testID} style={styles.shadow} />;
  };

type CancelPress = (navigation: StackHeaderProps['navigation'], dispatch: ReturnType<typeof useAppDispatch>) => void;

function CancelButton({ navigation, onCancel }: Pick<StackHeaderProps, 'navigation'> & { onCancel: CancelPress }) {
  const dispatch = useAppDispatch();
  return (
    <CaptionButton
      caption={mergedTranslator.t('forms.cancelButton.caption')}
      captionStyles={styles.cancel}
      onPress={() => onCancel(navigation, dispatch)}
    />
  );
}

const cancel = (onCancel: CancelPress) =>
  function Cancel({ navigation }: StackHeaderProps) {
    return <CancelButton navigation={navigation} onCancel={onCancel} />;
  };

const cancelAddress: CancelPress = (navigation, dispatch) => {
  dispatch(resetAddressForm());
  navigation.goBack();
};

/** Screens with the standard header, which has a back button and a bag button. */
const PLAIN_SCREENS = [
  KEYS.ACCOUNT_SETTINGS,
  KEYS.DELETE_ACCOUNT,
  KEYS.PAYMENT_INFO,
  KEYS.PROFILE_ADDRESS_BOOK,
  KEYS.ORDER_HISTORY,
  KEYS.CUSTOMER_ID,
  KEYS.HELP_SCREEN,
  KEYS.CONTACT_US,
  KEYS.CONTACT_US_CONFIRMATION,
] as const;

export const ProfileStackScreens = () => (
  <Profile.Navigator
    initialRouteName={KEYS.PROFILE}
    screenOptions={{
      ...horizontalSlide,
      ...profileHeader(back, bag()),
      headerShown: true,
      headerMode: 'screen',
      presentation: 'card',
      cardStyle: { flex: 1, backgroundColor: COLORS.WHITE },
    }}
  >
    <Profile.Screen
      name={KEYS.PROFILE}
      getComponent={screenOf(KEYS.PROFILE)}
      options={profileHeader(chat, bag(TEST_IDS.PROFILE_SCREEN.HEADER_BUTTON_CART))}
    />
    {PLAIN_SCREENS.map((name) => (
      <Profile.Screen key={name} name={name} getComponent={screenOf(name)} />
    ))}
    <Profile.Screen name={KEYS.WISHLIST} getComponent={screenOf(KEYS.WISHLIST)} />
    <Profile.Screen
      name={KEYS.ADDRESS_FORM}
      getComponent={screenOf(KEYS.ADDRESS_FORM)}
      options={profileHeader(undefined, cancel(cancelAddress))}
    />
    <Profile.Screen
      name={KEYS.PERSONAL_INFO}
      getComponent={screenOf(KEYS.PERSONAL_INFO)}
      options={profileHeader(
        undefined,
        cancel((navigation) => navigation.goBack()),
      )}
    />
    <Profile.Screen
      name={KEYS.ADD_PAYMENT_FORM}
      getComponent={screenOf(KEYS.ADD_PAYMENT_FORM)}
      options={profileHeader(
        undefined,
        cancel((navigation) => navigation.dispatch(StackActions.popTo(KEYS.PROFILE))),
      )}
    />
    <Profile.Screen
      name={KEYS.ADD_BILLING_ADDRESS}
      getComponent={screenOf(KEYS.ADD_BILLING_ADDRESS)}
      options={profileHeader(back, cancel(leaveForSavedCards))}
    />
  </Profile.Navigator>
);

const styles = StyleSheet.create({
  shadow: {
    shadowColor: COLORS.BLACK,
    shadowOffset: { width: 0, height: 1 },
    shadowOpacity: 0.2,
    shadowRadius: 3,
    elevation: 3,
  },
  cancel: { ...textStyles.lead, color: COLORS.BLACK },
});
