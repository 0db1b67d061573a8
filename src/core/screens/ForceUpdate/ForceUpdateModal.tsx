import { Button } from '@/core/components/buttons/Button';
import { openAddress } from '@/core/components/text/LinkText';
import { BlockingScreen } from '@/core/shared/BlockingScreen';
import { mergedTranslator } from '@/localisation';
import { getAppStoreURL } from '@/utilities/webAddresses';

const never = () => false;

/** Shown when the app version is no longer supported. Can't be dismissed. */
export function ForceUpdateModal() {
  return (
    <BlockingScreen
      testID="force-update-screen"
      mayLeave={never}
      header={mergedTranslator.t('forceAppUpdate.header')}
      text={mergedTranslator.t('forceAppUpdate.text')}
    >
      <Button
        variant="brand"
        caption={mergedTranslator.t('forceAppUpdate.button').toUpperCase()}
        onPress={() => openAddress(getAppStoreURL())}
      />
    </BlockingScreen>
  );
}
