import { act, fireEvent, screen } from '@testing-library/react-native';
import { settled } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import * as imagePicker from '../../platform/pictures/imagePicker';
import { renderSheet } from '../testing';
import { UploadImageOptionsModal } from './UploadImageOptionsModal';

const allowed = async () => ({ granted: true }) as never;
const forbidden = async () => ({ granted: false }) as never;
const refused = () => Promise.reject(new Error('The system could not ask'));

test.each([
  [
    'a photo',
    allowed,
    async () => 'file:///photo.jpg',
    [{ url: 'file:///photo.jpg' }],
    0,
    false,
    '',
  ],
  ['a cancelled photo', allowed, async () => undefined, [], 1, false, ''],
  ['a broken camera', allowed, refused, [], 1, false, "can't be read"],
  ['a forbidden camera', forbidden, refused, [], 1, false, 'in the settings'],
  ['a system that cannot ask', refused, async () => 'file:///photo.jpg', [], 0, true, ''],
])('%s', async (_, ask, take, selected, cancelled, staysOpen, told) => {
  const showToast = jest.spyOn(ToastService, 'showToast').mockReset().mockReturnValue();
  jest.spyOn(imagePicker, 'requestCamera').mockImplementation(ask);
  jest.spyOn(imagePicker, 'takePhoto').mockImplementation(take);
  const onSelect = jest.fn();
  const onCancel = jest.fn();
  const store = await renderSheet(
    <UploadImageOptionsModal onCancel={onCancel} onSelect={onSelect} />,
  );
  await fireEvent.press(screen.getByText('Camera'));
  await act(settled);
  expect(onSelect.mock.calls.flat()).toEqual(selected);
  expect(onCancel).toHaveBeenCalledTimes(cancelled);
  expect(showToast.mock.calls).toEqual(told ? [[expect.stringContaining(told)]] : []);
  expect(store.getState().modal.optionsModal.modalVisible).toBe(staysOpen);
});

test('a photo that was taken before Android ended the application can still be used', async () => {
  jest.spyOn(imagePicker.rescuedPhoto, 'find').mockResolvedValue('file:///photo.jpg');
  const onSelect = jest.fn();
  await renderSheet(<UploadImageOptionsModal onSelect={onSelect} />);
  await fireEvent.press(await screen.findByText('The photo you took before'));
  await act(settled);
  expect(onSelect).toHaveBeenCalledWith({ url: 'file:///photo.jpg' });
});
