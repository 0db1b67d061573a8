import { isTovrin } from '@/config/brand';
import { ICONS } from '@/constants/icons';
import { EmptyScreenKestrine, EmptyScreenTovrin } from '@/core/components/layout/EmptyScreen';
import { mergedTranslator } from '@/localisation';
import { openAppSettings } from '@/platform/links';

/**
 * Explains on iPhones that scanning a credit card requires camera access, with a button for the system settings. Only
 * the unused credit card form (`Payment/AddCard/`) opens this screen.
 */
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
