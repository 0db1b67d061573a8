import { StyleSheet, View } from 'react-native';

import { DEVICE_HEIGHT, DEVICE_WIDTH } from '@/constants/device';
import { EmptyBody } from '@/core/components/EmptyBody/EmptyBody';
import { QAVButtonWithIcon } from '@/core/components/QAVButtonWithIcon/QAVButtonWithIcon';
import { mergedTranslator } from '@/localisation';
import { useAppDispatch } from '@/store';
import { getPanels } from '@/store/homeCMS';

/** In place of a blank page when the first load of the content has failed. */
export function HomeFailure() {
  const dispatch = useAppDispatch();
  return (
    <View style={styles.page}>
      <EmptyBody>
        <EmptyBody.Header>{mergedTranslator.t('global.emptyScreen.oops')}</EmptyBody.Header>
        <EmptyBody.Description>{mergedTranslator.t('global.error.errorMessage')}</EmptyBody.Description>
        <QAVButtonWithIcon
          label={mergedTranslator.t('draftModal.refreshButton').toUpperCase()}
          onPress={() => void dispatch(getPanels())}
          containerStyle={styles.button}
          testID="home-retry"
        />
      </EmptyBody>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { height: DEVICE_HEIGHT },
  button: { width: DEVICE_WIDTH * 0.5 },
});
