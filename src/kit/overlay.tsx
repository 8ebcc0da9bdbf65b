import type { ReactNode } from 'react';
import {
  KeyboardAvoidingView,
  Modal,
  Platform,
  type StyleProp,
  type ViewStyle,
} from 'react-native';
import { useHidden } from './behind';

interface OverlayProps {
  onClose: () => void;
  /** Its padding at the foot is the keyboard's. */
  style: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** Lies over the whole window and above the keyboard. Mount it only while it shows. */
export function Overlay({ onClose, style, children }: OverlayProps) {
  const hidden = useHidden();
  return (
    <Modal
      transparent
      visible={!hidden}
      // An iPhone may never show what opens while another one fades out.
      animationType={Platform.OS === 'ios' ? 'none' : 'fade'}
      supportedOrientations={['portrait', 'landscape']}
      onRequestClose={onClose}
    >
      <KeyboardAvoidingView behavior="padding" style={style}>
        {children}
      </KeyboardAvoidingView>
    </Modal>
  );
}
