import { isTovrin } from '@/config/brand';
import { isCanada } from '@/config/country';
import { COLORS } from '@/constants/colors';
import { QAV_DIMENSIONS } from '@/constants/dimensions';
import { STYLES } from '@/constants/styles';
import { URLS } from '@/constants/urls';
import { Button } from '@/core/components/buttons/Button';
import { BrandStyleSheet } from '@/core/components/layout/BrandStyleSheet';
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
      <Button
        type={STYLES.TEXT_BTN}
        caption={baseTranslator.t('forceAppUpdate.button').toUpperCase()}
        buttonStyles={styles.button}
        captionStyles={styles.caption}
        onPress={openStore}
      />
    </BlockingScreen>
  );
}

const styles = BrandStyleSheet.create({
  button: {
    width: QAV_DIMENSIONS.button_width,
    height: QAV_DIMENSIONS.button_height,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: COLORS.BLACK,
    tovrin: { backgroundColor: COLORS.HOLLYWOOD_CERISE_PINK_2 },
  },
  caption: {
    color: COLORS.WHITE,
    fontSize: QAV_DIMENSIONS.fontsize_btn,
    ios: { lineHeight: QAV_DIMENSIONS.fontsize_btn * 1.3 },
  },
});
