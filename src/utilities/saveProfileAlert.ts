import { mergedTranslator } from '@/localisation';
import { showAlert } from '@/platform/dialogs';

/** Asks whether what was typed is to be kept in the profile. */
export function showSaveProfileAlert(onNo: () => void, onYes: () => void): void {
  showAlert('', mergedTranslator.t('profile.personalInfo.saveToProfile'), [
    { text: mergedTranslator.t('profile.personalInfo.no'), onPress: onNo },
    { text: mergedTranslator.t('profile.personalInfo.yes'), onPress: onYes },
  ]);
}
