import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { DEVICE_WIDTH } from '@/constants/device';
import { QAVButtonWithIcon } from '@/core/components/buttons/QAVButtonWithIcon';
import { EmptyBody } from '@/core/components/layout/EmptyBody';
import { mergedTranslator } from '@/localisation';
import { useAppDispatch } from '@/store';
import { ToastReset } from '@/store/toasts';

interface LoadFailureProps {
  onRetry: () => void;
  style?: StyleProp<ViewStyle>;
  testID?: string;
}

/** Shown instead of content that couldn't be loaded or rendered. */
export function LoadFailure({ onRetry, style, testID }: LoadFailureProps) {
  const dispatch = useAppDispatch();
  const retry = () => {
    // Remove the error toast, which would otherwise stay visible above the loaded content.
    dispatch(ToastReset());
    onRetry();
  };
  return (
    <View style={style}>
      <EmptyBody>
        <EmptyBody.Header>{mergedTranslator.t('global.emptyScreen.oops')}</EmptyBody.Header>
        <EmptyBody.Description>{mergedTranslator.t('global.error.errorMessage')}</EmptyBody.Description>
        <QAVButtonWithIcon
          label={mergedTranslator.t('draftModal.refreshButton').toUpperCase()}
          onPress={retry}
          containerStyle={styles.button}
          testID={testID}
        />
      </EmptyBody>
    </View>
  );
}

const styles = StyleSheet.create({ button: { width: DEVICE_WIDTH * 0.5 } });
