import { Modal as SystemModal, type ModalProps } from 'react-native';

import { useWindowMovement } from './movement';
import { TouchShield } from './TouchShield';

export function Modal({ children, ...props }: ModalProps) {
  useWindowMovement(props.visible ?? true);
  return (
    <SystemModal {...props}>
      {children}
      <TouchShield />
    </SystemModal>
  );
}
