import { act, fireEvent, screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/common/testing';
import { openOptionsModal } from '../../core/actions/modalActions';
import { client } from '../../core/graphql/client';
import { settled } from '../../core/store/testing';
import { knowRosa } from '../../core/user/testing';
import { DinnerTonightModal } from './DinnerTonightModal';

test('the days are sent in the order of their choice, also by who leaves without "Done"', async () => {
  jest.spyOn(client, 'query').mockResolvedValue({ data: undefined } as never);
  const mutate = jest.spyOn(client, 'mutate').mockResolvedValue({ data: {} } as never);
  knowRosa();
  await renderWithStore(<DinnerTonightModal />);
  for (const day of ['SUN', 'TUE', 'MON', 'TUE']) await fireEvent.press(screen.getByText(day));
  await fireEvent.press(screen.getByTestId('outside'));
  await act(settled);
  expect(mutate.mock.calls.map(([{ variables }]) => variables)).toEqual([
    { dinnerNowWeekdays: [6, 0] },
  ]);
});

test("who can't save hears it once, and gets out", async () => {
  const mutate = jest
    .spyOn(client, 'mutate')
    .mockReset()
    .mockRejectedValue(new Error('Network request failed'));
  knowRosa();
  const store = await renderWithStore(<DinnerTonightModal />);
  await act(() => store.dispatch(openOptionsModal({ content: null })));
  const leave = async () => {
    await fireEvent.press(screen.getByTestId('outside'));
    await act(settled);
    return !store.getState().modal.optionsModal.modalVisible;
  };
  await fireEvent.press(screen.getByText('SUN'));
  expect(await leave()).toBe(false);
  expect(await leave()).toBe(true);
  expect(mutate).toHaveBeenCalledTimes(1);
});
