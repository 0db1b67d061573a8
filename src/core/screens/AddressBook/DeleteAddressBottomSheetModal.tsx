import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { COLORS } from '@/constants/colors';
import { BottomButton } from '@/core/components/buttons/BottomButton';
import { CaptionButton } from '@/core/components/buttons/CaptionButton';
import { BottomSheetModal } from '@/core/components/overlays/BottomSheetModal';
import { textStyles } from '@/core/components/text/textStyles';
import { FormError } from '@/core/shared/FormError';
import { useOneAtATime } from '@/core/shared/useOneAtATime';
import type { SavedAddress } from '@/domain/customer';
import { countryTranslator } from '@/localisation';
import { useAppDispatch } from '@/store';
import { deleteUserAddress } from '@/store/profile/addresses';

interface DeleteAddressBottomSheetModalProps {
  /** The address to delete. The sheet is open while an address is set. */
  address: SavedAddress | undefined;
  onClose: () => void;
  onDeleted: () => void;
}

const { t } = countryTranslator;

/** Asks for confirmation before an address is deleted. */
export function DeleteAddressBottomSheetModal({ address, onClose, onDeleted }: DeleteAddressBottomSheetModalProps) {
  return (
    <BottomSheetModal isVisible={Boolean(address)} onRequestClose={onClose} shouldRenderCloseButton>
      {address && <Question address={address} onClose={onClose} onDeleted={onDeleted} />}
    </BottomSheetModal>
  );
}

function Question({ address, onClose, onDeleted }: DeleteAddressBottomSheetModalProps & { address: SavedAddress }) {
  const dispatch = useAppDispatch();
  const [isRefused, setIsRefused] = useState(false);
  const { isBusy, run } = useOneAtATime();
  const { addressOne, addressTwo, city, state, zipcode } = address;

  const confirm = async () => {
    setIsRefused(false);
    if (await dispatch(deleteUserAddress(address.address_id))) onDeleted();
    else setIsRefused(true);
  };

  return (
    <View style={styles.content} testID="delete-address">
      <Text style={styles.title} role="heading">
        {t('profile.addressBook.deleteTitle').toUpperCase()}
      </Text>
      <Text style={styles.question}>{t('profile.addressBook.confirmationMessage').trim()}</Text>
      <Text style={styles.address}>
        {[`${addressOne},`, addressTwo, `${city}, ${state}`, zipcode].filter(Boolean).join('\n')}
      </Text>
      {/* Shown inside the sheet, because the sheet covers toasts. */}
      <FormError text={isRefused ? t('profile.addressBook.deletedAddressErrorMessage') : ''} style={styles.error} />
      <BottomButton
        buttonText={t('profile.addressBook.actionButtons.confirm')}
        onPressExtra={() => void run(confirm)}
        disabled={isBusy}
        style={styles.confirm}
        testID="confirm-delete-address"
      />
      <CaptionButton
        caption={t('profile.addressBook.actionButtons.cancel')}
        onPress={onClose}
        captionStyles={styles.cancelText}
        buttonContainerStyle={styles.cancel}
        testID="cancel-delete-address"
      />
    </View>
  );
}

const styles = StyleSheet.create({
  content: { alignSelf: 'stretch', alignItems: 'center' },
  title: { ...textStyles.subheading, color: COLORS.BLACK, textAlign: 'center' },
  question: { ...textStyles.lead, marginTop: 10, color: COLORS.BLACK, textAlign: 'center' },
  address: { ...textStyles.body, marginVertical: 18, color: COLORS.BLACK, textAlign: 'center' },
  error: { marginTop: 0, marginBottom: 12 },
  confirm: { marginBottom: 0 },
  cancel: { minHeight: 48, paddingHorizontal: 20 },
  cancelText: { ...textStyles.lead, color: COLORS.BLACK, textDecorationLine: 'underline' },
});
