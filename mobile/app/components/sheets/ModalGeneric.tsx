import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { RootState } from '../../core/store/state';
import { Modal } from './Modal';
import { IgnoresBackButton } from './useCloseOnBack';

/**
 * Renders the main modal and, above it, the additional ones in the order in which they were opened.
 */
export function ModalGeneric() {
  const { modalVisible, content, additionalModals } = useSelector(({ modal }: RootState) => modal);
  return (
    <View pointerEvents="box-none" style={StyleSheet.absoluteFill}>
      <IgnoresBackButton value>
        <Modal isVisible={modalVisible}>{content}</Modal>
      </IgnoresBackButton>
      {additionalModals.map(modal => (
        <Modal isVisible key={modal.id}>
          {modal.content}
        </Modal>
      ))}
    </View>
  );
}
