import { useEffect, useEffectEvent, useState } from 'react';
import { Modal as SystemModal, type ModalProps } from 'react-native';

import { addOwnEntry } from './backKey';
import { useWindowMovement } from './movement';
import { TouchShield } from './TouchShield';

/** Functions that close the open modals, the topmost modal last. */
const closers: (() => void)[] = [];

// Escape must close the topmost modal. React Native Web ignores the key while a modal slides in, so the key would close
// the screen or modal below.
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

/**
 * Returns the focus to the element that opened the modal. React Native Web does this too, but not if a field in the
 * modal takes the focus immediately.
 */
function FocusReturn() {
  const [opener] = useState(() => document.activeElement as HTMLElement | null);
  useEffect(() => {
    // Remove the focus. Otherwise React Native Web scrolls to this element when the modal closes.
    if (document.activeElement === opener) opener?.blur();
    return () => opener?.focus({ preventScroll: true });
  }, [opener]);
  return null;
}
