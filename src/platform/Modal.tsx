import { createContext, use, useEffect, useLayoutEffect, useState } from 'react';
import { Keyboard, Modal as SystemModal, type ModalProps, StyleSheet, View } from 'react-native';

import { appWindow, ModalLayer } from './modalLayer';
import { useWindowMovement } from './movement';
import { os } from './os';
import { TouchShield } from './TouchShield';

/**
 * React Native's modal, for all windows over a screen. Closes the keyboard, which would cover the window. The iOS
 * screen reader's gesture to go back closes the modal too.
 *
 * The default `presentationStyle` keeps the app in the window below the modal. Otherwise, iPhones would report safe areas
 * without a height as soon as the keyboard opens, and titles would slide under the notch.
 */
export function Modal({ children, ...props }: ModalProps) {
  const { visible = true, onRequestClose } = props;
  useLayoutEffect(() => {
    if (visible) Keyboard.dismiss();
  }, [visible]);
  const Window = os === 'ios' ? WaitingModal : MovingModal;
  return (
    <Window presentationStyle="overFullScreen" {...props} visible={visible}>
      <View
        style={styles.window}
        // Prevents React Native from flattening this view: the screen reader's gesture needs a native view.
        collapsable={false}
        onAccessibilityEscape={onRequestClose as (() => void) | undefined}
      >
        {children}
        <TouchShield />
      </View>
    </Window>
  );
}

function MovingModal(props: ModalProps) {
  useWindowMovement(props.visible ?? true);
  return <SystemModal {...props} />;
}

const LayerContext = createContext(appWindow);

function WaitingModal({ visible = true, onShow, onDismiss, children, ...props }: ModalProps) {
  const below = use(LayerContext);
  const [isShown, setShown] = useState(false);
  const [layer] = useState(() => new ModalLayer(below, setShown));
  useLayoutEffect(() => layer.want(visible), [layer, visible]);
  useEffect(() => () => layer.want(false), [layer]);
  return (
    <MovingModal
      {...props}
      visible={isShown}
      onShow={(event) => {
        layer.rest(true);
        onShow?.(event);
      }}
      onDismiss={() => {
        layer.rest(false);
        onDismiss?.();
      }}
    >
      <LayerContext value={layer}>{children}</LayerContext>
    </MovingModal>
  );
}

const styles = StyleSheet.create({ window: { flex: 1 } });
