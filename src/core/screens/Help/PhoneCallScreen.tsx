import type { StackScreenProps } from '@react-navigation/stack';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { COLORS } from '@/constants/colors';
import { Button } from '@/core/components/buttons/Button';
import { textStyles } from '@/core/components/text/textStyles';
import { mergedTranslator } from '@/localisation';
import type { RouteParams } from '@/routing/routeParams';

import { callCustomerService } from './callCustomerService';

/** Asks for confirmation before a call on Android. */
export function PhoneCallScreen({ navigation }: StackScreenProps<RouteParams, 'PhoneCallScreen'>) {
  const { bottom } = useSafeAreaInsets();
  const number = mergedTranslator.t('profile.help.customerServiceNumber');
  return (
    <View style={[styles.screen, { paddingBottom: bottom + 16 }]}>
      <Button
        variant="main"
        caption={`${mergedTranslator.t('profile.help.call')} ${number}`}
        onPress={() => void callCustomerService()}
        buttonStyles={styles.button}
        captionStyles={styles.text}
        testID="call-customer-service"
      />
      <Button
        variant="main"
        caption={mergedTranslator.t('profile.help.cancel')}
        onPress={() => navigation.goBack()}
        buttonStyles={styles.button}
        captionStyles={styles.text}
        testID="cancel-call"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, justifyContent: 'flex-end' },
  button: { minHeight: 56, marginVertical: 5, borderRadius: 12, backgroundColor: COLORS.WHITE },
  text: { ...textStyles.leadStrong, color: COLORS.BLACK },
});
