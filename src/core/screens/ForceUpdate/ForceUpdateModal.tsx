import { isTovrin } from '@/config/brand';
import { isCanada } from '@/config/country';
import { URLS } from '@/constants/urls';
import { Button } from '@/core/components/buttons/Button';
import { openAddress } from '@/core/components/text/LinkText';
import { BlockingScreen } from '@/core/shared/BlockingScreen';
import { baseTranslator } from '@/localisation';
import { os } from '@/platform/os';

function openStore(): void {
  const country = isCanada() ? 'ca' : 'us';
  const brand = isTovrin() ? 'tov' : 'kst';
  openAddress(URLS.LINK_MAP[os][country][brand]);
}

const never = () => false;

/** Shown when the app version is no longer supported. Can't be dismissed. */
export function ForceUpdateModal() {
  return (
    <BlockingScreen
      testID="force-update-screen"
      mayLeave={never}
      header={baseTranslator.t('forceAppUpdate.header')}
      text={baseTranslator.t('forceAppUpdate.text')}
    >
      <Button variant="brand" caption={baseTranslator.t('forceAppUpdate.button').toUpperCase()} onPress={openStore} />
    </BlockingScreen>
  );
}
