import { mergedTranslator } from '@/localisation';
import { showAlert } from '@/platform/dialogs';

/** Asks the customer whether to save the entered data to the profile. */
export function showSaveProfileAlert(onNo: () => void, onYes: () => void): void {
  showAlert('', mergedTranslator.t('profile.personalInfo.saveToProfile'), [
    { text: mergedTranslator.t('profile.personalInfo.no'), onPress: onNo },
    { text: mergedTranslator.t('profile.personalInfo.yes'), onPress: onYes },
  ]);
}
