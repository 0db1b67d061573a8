import type { StackScreenProps } from '@react-navigation/stack';
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { KEYS, STACKS } from '@/constants/navigation';
import { QAVButtonWithIcon } from '@/core/components/buttons/QAVButtonWithIcon';
import { LayoutScreen } from '@/core/components/layout/LayoutScreen';
import { useBottomInset } from '@/core/components/layout/screenEdges';
import { useRemoveBottomMenu } from '@/core/components/layout/useRemoveBottomMenu';
import { textStyles } from '@/core/components/text/textStyles';
import { QAVCheckbox } from '@/core/shared/QAVCheckbox';
import { useOneAtATime } from '@/core/shared/useOneAtATime';
import { mergedTranslator } from '@/localisation';
import { showAlert } from '@/platform/dialogs';
import type { RouteParams } from '@/routing/routeParams';
import { LogService } from '@/runtime/LogService';
import { useAppDispatch } from '@/store';
import { deleteAccount, initiateLogoutFlow } from '@/store/authentication/AuthenticationSlice';

/** Deletes the account after the customer has ticked a check box and confirmed a dialog. */
export function DeleteAccountScreen({ navigation }: StackScreenProps<RouteParams, 'DeleteAccountScreen'>) {
  const dispatch = useAppDispatch();
  const [hasUnderstood, setHasUnderstood] = useState(false);
  const { isBusy, run } = useOneAtATime();
  const paddingBottom = useBottomInset();
  useRemoveBottomMenu()(navigation);

  const remove = async () => {
    if (!(await dispatch(deleteAccount()))) return;
    void dispatch(initiateLogoutFlow());
    // Reset all tabs, so that none of them still shows customer data.
    navigation.getParent()?.reset({
      index: 0,
      routes: [
        {
          name: STACKS.HOME_STACK,
          params: { screen: KEYS.HOME, params: { showModalAfterDeletedAccount: true, justLoggedOut: true } },
        },
      ],
    });
  };

  const ask = () =>
    showAlert(
      `${mergedTranslator.t('profile.accountManagement.actions.delete')}?`,
      mergedTranslator.t('profile.accountManagement.deleteAccountMessage'),
      [
        {
          text: mergedTranslator.t('profile.accountManagement.actions.delete'),
          style: 'destructive',
          onPress: () => void run(remove),
        },
        {
          text: mergedTranslator.t('profile.accountManagement.actions.cancel'),
          style: 'cancel',
          onPress: () => LogService.info('PersonalInfo', 'Logout', { error: 'Cancel Logout' }),
        },
      ],
    );

  const consent = mergedTranslator.t('profile.accountManagement.checkbox');
  return (
    <LayoutScreen>
      <ScrollView bounces={false}>
        <LayoutScreen.Header>{mergedTranslator.t('profile.accountManagement.title')}</LayoutScreen.Header>
        <View style={styles.texts}>
          <Text style={styles.subtitle}>{mergedTranslator.t('profile.accountManagement.subtitle')}</Text>
          <Text style={styles.description}>{mergedTranslator.t('profile.accountManagement.description')}</Text>
          <QAVCheckbox
            name="hasUnderstood"
            value={hasUnderstood}
            onChange={setHasUnderstood}
            textSingle={consent}
            accessibilityLabel={consent}
            testID="delete-account-consent"
          />
        </View>
      </ScrollView>
      <LayoutScreen.Footer style={[styles.footer, { paddingBottom }]}>
        <QAVButtonWithIcon
          variant="outline"
          label={mergedTranslator.t('profile.accountManagement.deleteAccountCTA').toUpperCase()}
          labelStyle={styles.delete}
          onPress={ask}
          disabled={!hasUnderstood || isBusy}
          testID="delete-account"
        />
        <QAVButtonWithIcon
          label={mergedTranslator.t('profile.accountManagement.keepAccountCTA').trim().toUpperCase()}
          onPress={() => navigation.goBack()}
          testID="keep-account"
        />
      </LayoutScreen.Footer>
    </LayoutScreen>
  );
}

const styles = StyleSheet.create({
  texts: { gap: 16, paddingHorizontal: 16, paddingTop: 8, paddingBottom: 24 },
  subtitle: { ...textStyles.leadStrong, color: COLORS.BLACK },
  description: { ...textStyles.body, color: COLORS.BLACK },
  footer: { paddingTop: 8 },
  delete: { ...textStyles.strong, color: COLORS.BRAND_PRIMARY_BLACK },
});
