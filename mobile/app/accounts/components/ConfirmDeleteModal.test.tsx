import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { rosa } from '../../core/user/testing';
import { USER_QUERY } from '../../core/user/userCatalog';
import { DELETE_ACCOUNT_MUTATION } from '../catalog/deleteAccountCatalog';
import { ConfirmDeleteModal } from './ConfirmDeleteModal';

const readUser = answerTo(USER_QUERY, { me: rosa });
const showToast = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();

test.each([
  ['sent with the word alone', 'delete ', true, 0, 0],
  ['done in any case of letters', 'Delete', true, 1, 1],
  ['refused: the user stays signed in', 'delete', false, 1, 0],
])('a deletion is %s', async (_, word, success, timesSent, timesLeft) => {
  const deleteAccount = answerTo(DELETE_ACCOUNT_MUTATION, {
    deleteAccountMutation: { success, message: 'Not today' },
  });
  const onLogout = jest.fn();
  await renderWithStore(<ConfirmDeleteModal onLogout={onLogout} />);
  await fireEvent.changeText(screen.getByLabelText('Enter delete'), word);
  await fireEvent.press(screen.getByText('Delete'));
  await act(settled);
  expect(deleteAccount).toHaveBeenCalledTimes(timesSent);
  expect(onLogout).toHaveBeenCalledTimes(timesLeft);
  // The account may be gone although the answer got lost.
  expect(readUser).toHaveBeenCalledTimes(timesSent - timesLeft);
  expect(showToast.mock.calls).toEqual(success ? [] : [['Not today']]);
});
