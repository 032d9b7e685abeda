import { useDispatch } from 'react-redux';
import { closeAdditionalModal, closeModal } from '../../core/actions/modalActions';

/** With the id of its own additional modal a picker leaves what lies below it open. */
export function useClosePicker(modalId?: string) {
  const dispatch = useDispatch();
  return () => dispatch(modalId ? closeAdditionalModal(modalId) : closeModal());
}
