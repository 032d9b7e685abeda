import { StyleSheet, View } from 'react-native';
import { useSelector } from 'react-redux';
import type { RootState } from '../../core/store/state';
import { Modal } from './Modal';

type Props = Pick<RootState['modal'], 'modalVisible' | 'content' | 'additionalModals'>;

const ModalGenericPure = ({ modalVisible, content, additionalModals }: Props) => (
  <View pointerEvents="box-none" style={StyleSheet.absoluteFill}>
    <Modal isVisible={modalVisible}>{content}</Modal>
    {additionalModals.map(modal => (
      <Modal isVisible key={modal.id}>
        {modal.content}
      </Modal>
    ))}
  </View>
);

/**
 * Renders the main modal and, above it, the additional ones in the order in which they were opened.
 */
export function ModalGeneric() {
  const { modalVisible, content, additionalModals } = useSelector(({ modal }: RootState) => modal);
  return <ModalGenericPure {...{ modalVisible, content, additionalModals }} />;
}
