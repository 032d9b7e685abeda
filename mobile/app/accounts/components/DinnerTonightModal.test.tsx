import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderSheet } from '../../components/testing';
import { answerTo, OFFLINE } from '../../core/graphql/testing';
import { settled } from '../../core/store/testing';
import { knowRosa } from '../../core/user/testing';
import { UPDATE_DINNER_NOW_MUTATION } from '../../core/user/updateUser';
import { DinnerTonightModal } from './DinnerTonightModal';

const save = answerTo(UPDATE_DINNER_NOW_MUTATION);

beforeEach(() => save.mockClear());

test('the chosen days are sent in their order, even if the user leaves without "Done"', async () => {
  knowRosa();
  await renderSheet(<DinnerTonightModal />);
  for (const day of ['SUN', 'TUE', 'MON', 'TUE']) await fireEvent.press(screen.getByText(day));
  await fireEvent.press(screen.getByTestId('outside'));
  await act(settled);
  expect(save.mock.calls).toEqual([[{ dinnerNowWeekdays: [6, 0] }]]);
});

test('a failure to save shows one message, and the modal can be closed', async () => {
  save.mockRejectedValue(OFFLINE);
  knowRosa();
  const store = await renderSheet(<DinnerTonightModal />);
  const leave = async () => {
    await fireEvent.press(screen.getByTestId('outside'));
    await act(settled);
    return !store.getState().modal.optionsModal.modalVisible;
  };
  await fireEvent.press(screen.getByText('SUN'));
  expect(await leave()).toBe(false);
  expect(await leave()).toBe(true);
  expect(save).toHaveBeenCalledTimes(1);
});
