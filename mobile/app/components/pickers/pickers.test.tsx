import { act, fireEvent, screen } from '@testing-library/react-native';
import { openModal } from '../../core/actions/modalActions';
import { openSheetAbove, SheetContent } from '../../core/sheets';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { renderWithStore } from '../testing';
import { DatePicker } from './DatePicker';
import { DatePickerModal } from './DatePickerModal';
import { PickerModal } from './PickerModal';
import { TimePicker, type TimePickerProps } from './TimePicker';
import { TimePickerModal } from './TimePickerModal';

const turn = (wheel: string, direction: 'increment' | 'decrement') =>
  fireEvent(screen.getByLabelText(wheel), 'accessibilityAction', {
    nativeEvent: { actionName: direction },
  });

afterEach(() => jest.useRealTimers());

test('the chosen day is changed if the month is shorter', async () => {
  jest.useFakeTimers({ now: new Date(2024, 0, 31), doNotFake: ['setImmediate', 'nextTick'] });
  const onSelect = jest.fn();
  await renderWithStore(<DatePickerModal onSelect={onSelect} />);
  await turn('Month', 'increment');
  await fireEvent.press(screen.getByText('Confirm'));
  await turn('Year', 'increment');
  await fireEvent.press(screen.getByText('Confirm'));
  expect(onSelect.mock.calls).toEqual([['February 29th, 2024'], ['February 28th, 2025']]);
});

test('who turns from December to January means the coming one, until they choose a year', async () => {
  jest.useFakeTimers({ now: new Date(2026, 11, 31), doNotFake: ['setImmediate', 'nextTick'] });
  const onSelect = jest.fn();
  await renderWithStore(<DatePicker onSelect={onSelect} />);
  for (let month = 11; month > 0; month--) await turn('Month', 'decrement');
  expect(onSelect).toHaveBeenLastCalledWith('January 28th, 2027');
  await turn('Year', 'decrement');
  await turn('Month', 'increment');
  expect(onSelect).toHaveBeenLastCalledWith('February 28th, 2026');
});

test('confirming an unchanged date returns today, and cancelling returns nothing', async () => {
  jest.useFakeTimers({ now: new Date(2025, 2, 1), doNotFake: ['setImmediate', 'nextTick'] });
  const onSelect = jest.fn();
  await renderWithStore(<DatePickerModal onSelect={onSelect} />);
  await fireEvent.press(screen.getByTestId('outside'));
  expect(onSelect).not.toHaveBeenCalled();
  await fireEvent.press(screen.getByText('Confirm'));
  expect(onSelect).toHaveBeenCalledWith('March 1st, 2025');
});

type Turn = Parameters<typeof turn>;

test.each<[string, TimePickerProps, Turn[], number[]]>([
  ['no duration yet', {}, [['Hours', 'increment']], [1800, 5400]],
  ['a known duration', { initialSeconds: 5400 }, [['Minutes', 'increment']], [5700]],
  ['37 minutes', { initialSeconds: 2220 }, [['Hours', 'increment']], [5820]],
  ['… and the next row', { initialSeconds: 2220 }, [['Minutes', 'increment']], [2400]],
  ['ten hours', { initialSeconds: 36_000 }, [['Minutes', 'increment']], [36_300]],
  [
    'six in the evening',
    { dayHours: true, timeOfDay: 18 },
    [
      ['Hour', 'increment'],
      ['AM or PM', 'decrement'],
    ],
    [18, 19, 7],
  ],
  ['midnight', { dayHours: true, timeOfDay: 12 }, [['AM or PM', 'increment']], [12, 24]],
])('the time picker reports %s', async (_, props, turns, reported) => {
  const onSelect = jest.fn();
  await renderWithStore(<TimePicker {...props} onSelect={onSelect} />);
  for (const [wheel, direction] of turns) await turn(wheel, direction);
  expect(onSelect.mock.calls.flat()).toEqual(reported);
});

test('an unchanged evening hour stays in the evening', async () => {
  const onSelect = jest.fn();
  await renderWithStore(<TimePickerModal dayHours onSelect={onSelect} timeOfDay={18} />);
  await fireEvent.press(screen.getByText('Confirm'));
  expect(onSelect).toHaveBeenCalledWith(18);
});

test.each<[Turn[1], number, number]>([
  ['decrement', 300, 0],
  ['increment', 0, 300],
])('no time at all can be chosen and changed: %s', async (direction, initialSeconds, chosen) => {
  const onSelect = jest.fn();
  await renderWithStore(<TimePickerModal initialSeconds={initialSeconds} onSelect={onSelect} />);
  await turn('Minutes', direction);
  await fireEvent.press(screen.getByText('Confirm'));
  expect(onSelect.mock.calls).toEqual([[chosen]]);
});

const OPTIONS = [{ key: 'a', label: 'Apples', value: 1 }];

test('a long list can be searched', async () => {
  const foods = Array.from({ length: 200 }, (_, place) => `Food ${place}`);
  const options = foods.map(label => ({ key: label, label, value: label }));
  await renderWithStore(<PickerModal options={options} />);
  await fireEvent.changeText(screen.getByLabelText('Search'), 'food 179');
  expect(screen.getByText('Food 179')).toBeTruthy();
  expect(screen.queryByText('Food 1')).toBeNull();
});

test('a choice is returned, and only the picker closes', async () => {
  const onValueChange = jest.fn();
  const picker = <PickerModal onValueChange={onValueChange} options={OPTIONS} />;
  const store = await renderWithStore(<SheetContent value={picker}>{picker}</SheetContent>);
  await act(async () => {
    store.dispatch(openModal({ content: 'below' }));
    openSheetAbove(picker);
  });
  await fireEvent.press(screen.getByText('Apples'));
  expect(onValueChange).toHaveBeenCalledWith(1, OPTIONS[0]);
  expect(store.getState().modal).toMatchObject({ modalVisible: true, additionalModals: [] });
});

test('the picker closes with a message if its options can’t be loaded', async () => {
  const toast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
  const onClose = jest.fn();
  const resolveOptions = () => Promise.reject(new Error('Network request failed'));
  await renderWithStore(<PickerModal onClose={onClose} resolveOptions={resolveOptions} />);
  await act(settled);
  expect(toast).toHaveBeenCalledTimes(1);
  expect(onClose).toHaveBeenCalledTimes(1);
});
