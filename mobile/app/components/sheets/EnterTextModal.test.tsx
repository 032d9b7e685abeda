import { act, fireEvent, screen } from '@testing-library/react-native';
import { Alert } from 'react-native';
import { openSheet } from '../../core/sheets';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import { renderSheet } from '../testing';
import { EnterTextModal } from './EnterTextModal';

async function open(props: Parameters<typeof EnterTextModal>[0]) {
  const store = await renderSheet(<EnterTextModal placeholder="Note" {...props} />);
  return () => store.getState().modal.optionsModal.modalVisible;
}

const write = (text: string) => fireEvent.changeText(screen.getByPlaceholderText('Note'), text);

const save = async () => {
  await fireEvent.press(screen.getByText('Save'));
  await act(settled);
};

test.each([
  ['was refused, which the user knows', async () => false, 0],
  ['fails', () => Promise.reject(new Error('Network request failed')), 1],
])('a save that %s keeps the text', async (_, onSave, messages) => {
  const toast = jest.spyOn(ToastService, 'showNetworkErrorToast').mockClear().mockReturnValue();
  const isOpen = await open({ onSave });
  await write('Soup on Monday');
  await save();
  expect(toast).toHaveBeenCalledTimes(messages);
  expect(isOpen()).toBe(true);
  expect(screen.getByDisplayValue('Soup on Monday')).toBeTruthy();
  expect(screen.getByText('Save')).toBeTruthy();
});

test('saving a text closes the modal, but a text of spaces can’t be saved', async () => {
  const onSave = jest.fn(async () => true);
  const isOpen = await open({ onSave, required: true });
  await write('  ');
  await save();
  expect(onSave).not.toHaveBeenCalled();
  await write('Soup');
  await save();
  expect(onSave).toHaveBeenCalledWith('Soup');
  expect(isOpen()).toBe(false);
});

test('a save that ends after the modal was closed doesn’t close anything else', async () => {
  const isOpen = await open({
    onSave: async () => {
      openSheet(null);
      return true;
    },
  });
  await write('Soup');
  await save();
  expect(isOpen()).toBe(true);
});

test('closing the modal asks for a confirmation only if the text has changed', async () => {
  const ask = jest.spyOn(Alert, 'alert').mockReturnValue();
  const isOpen = await open({ text: 'Soup' });
  await write('Soup and bread');
  await fireEvent.press(screen.getByText('Cancel'));
  expect(ask.mock.calls[0]?.[1]).toBe('Are you sure you want to close without saving?');
  expect(isOpen()).toBe(true);

  await write('Soup');
  await fireEvent.press(screen.getByText('Cancel'));
  expect(ask).toHaveBeenCalledTimes(1);
  expect(isOpen()).toBe(false);
});
