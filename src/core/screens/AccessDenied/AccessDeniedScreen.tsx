import { isTovrin } from '@/config/brand';
import { ICONS } from '@/constants/icons';
import { EmptyScreenKestrine, EmptyScreenTovrin } from '@/core/components/layout/EmptyScreen';
import { mergedTranslator } from '@/localisation';
import { openAppSettings } from '@/platform/links';

/** Shown when camera access for card scanning is denied. Links to the system settings. */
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
