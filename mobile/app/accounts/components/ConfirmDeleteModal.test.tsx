import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/common/testing';
import { client } from '../../core/graphql/client';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { ConfirmDeleteModal } from './ConfirmDeleteModal';

const showToast = jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();

test.each([
  ['sent with the word alone', 'delete ', true, 0, 0],
  ['done in any case of letters', 'Delete', true, 1, 1],
  ['refused: the user stays signed in', 'delete', false, 1, 0],
])('a deletion is %s', async (_, word, success, timesSent, timesLeft) => {
  const deleteAccountMutation = { success, message: 'Not today' };
  const mutate = jest
    .spyOn(client, 'mutate')
    .mockReset()
    .mockResolvedValue({ data: { deleteAccountMutation } } as never);
  const onLogout = jest.fn();
  await renderWithStore(<ConfirmDeleteModal onLogout={onLogout} />);
  await fireEvent.changeText(screen.getByLabelText('Enter delete'), word);
  await fireEvent.press(screen.getByText('Delete'));
  await act(settled);
  expect(mutate).toHaveBeenCalledTimes(timesSent);
  expect(onLogout).toHaveBeenCalledTimes(timesLeft);
  expect(showToast.mock.calls).toEqual(success ? [] : [['Not today']]);
});
