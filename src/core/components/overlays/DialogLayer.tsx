import { Modal } from '@/platform/Modal';

import type { DialogLayerProps } from './dialogLayerProps';

export function DialogLayer({ children, onRequestClose }: DialogLayerProps) {
  return (
    <Modal visible transparent animationType="fade" statusBarTranslucent onRequestClose={onRequestClose}>
      {children}
    </Modal>
  );
}
