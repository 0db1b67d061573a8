import { QAVModal } from '@/core/components/overlays/QAVModal';
import { EnrollmentChannel } from '@/services/authentication/AuthorizationService';
import { useAppDispatch, useAppSelector } from '@/store';
import { showCheckEmailPopup } from '@/store/authentication/AuthenticationSlice';

/** Asks a customer to confirm the e-mail address. Mounted once for the whole app, and opened through the store. */
export function ConfirmEmailModal() {
  const dispatch = useAppDispatch();
  const isVisible = useAppSelector((state) => state.auth.showConfirmEmailPopup);
  const wording = useAppSelector(({ auth }) => {
    if (auth.enrollmentChannel === EnrollmentChannel.Store) return 'inStorePopup';
    return auth.termsAccepted ? 'confirmEmailMessage' : 'migratedEmailMessage';
  });
  const close = () => dispatch(showCheckEmailPopup(false));

  return (
    <QAVModal
      visible={isVisible}
      title={`${wording}.title`}
      modalText={`${wording}.description`}
      upperButtonText="confirmEmailMessage.actionTitle"
      onRequestClose={close}
      transparent
    />
  );
}
