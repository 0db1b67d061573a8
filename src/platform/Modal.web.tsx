import { useEffect, useEffectEvent, useState } from 'react';
import { Modal as SystemModal, type ModalProps } from 'react-native';

import { addOwnEntry } from './backKey';
import { useWindowMovement } from './movement';
import { TouchShield } from './TouchShield';

/** What closes the open windows, the topmost last. */
const closers: (() => void)[] = [];

// React Native Web listens only once a window has slid in: until then the key would close what lies below.
document.addEventListener(
  'keyup',
  (event) => {
    const close = closers.at(-1);
    if (event.key !== 'Escape' || !close) return;
    event.stopImmediatePropagation();
    close();
  },
  true,
);

export function Modal({ children, ...props }: ModalProps) {
  const { visible = true, onRequestClose } = props;
  useWindowMovement(visible);

  const requestClose = useEffectEvent(() => (onRequestClose as (() => void) | undefined)?.());
  useEffect(() => {
    if (!visible) return undefined;
    addOwnEntry();
    const close = () => requestClose();
    closers.push(close);
    return () => void closers.splice(closers.indexOf(close), 1);
  }, [visible]);

  return (
    <SystemModal {...props}>
      <FocusReturn />
      {children}
      <TouchShield />
    </SystemModal>
  );
}

/** React Native Web gives the focus back, too, but not where a field of the window takes it at once. */
function FocusReturn() {
  const [opener] = useState(() => document.activeElement as HTMLElement | null);
  useEffect(() => {
    // React Native Web would scroll to the element that it finds focused here.
    if (document.activeElement === opener) opener?.blur();
    return () => opener?.focus({ preventScroll: true });
  }, [opener]);
  return null;
}
