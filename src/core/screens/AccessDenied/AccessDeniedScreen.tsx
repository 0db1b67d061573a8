import { isTovrin } from '@/config/brand';
import { ICONS } from '@/constants/icons';
import { EmptyScreenKestrine, EmptyScreenTovrin } from '@/core/components/layout/EmptyScreen';
import { mergedTranslator } from '@/localisation';
import { openAppSettings } from '@/platform/links';

/** Scanning a card needs the camera: leads to the settings where the shopper can allow it. */
export function AccessDeniedScreen() {
  const content = {
    messageText: mergedTranslator.t('creditCardScanner.accessText'),
    buttonText: mergedTranslator.t('tagScanner.enable'),
    onPress: () => void openAppSettings().catch(() => {}),
  };
  return isTovrin() ? (
    <EmptyScreenTovrin {...content} showOops />
  ) : (
    <EmptyScreenKestrine {...content} icon={ICONS.KST_OOPS} />
  );
}
