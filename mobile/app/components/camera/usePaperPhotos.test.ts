import { act, renderHook } from '@testing-library/react-native';
import { ToastService } from '../../core/toast/toastService';
import { turnPhoto } from '../../platform/pictures/camera';
import { usePaperPhotos } from './usePaperPhotos';

jest.mock('../../platform/pictures/camera', () => ({ turnPhoto: jest.fn() }));

test('two quick presses turn a photo once, and it waits for its rotated copy', async () => {
  const copy = Promise.withResolvers<string>();
  jest.mocked(turnPhoto).mockReturnValue(copy.promise);
  const { result } = await renderHook(usePaperPhotos);
  await act(async () => result.current.look({ url: 'upright.jpg' }));
  const press = () =>
    act(async () => {
      result.current.turn();
    });
  await press();
  await press();
  expect(turnPhoto).toHaveBeenCalledTimes(1);
  expect(result.current.isTurning).toBe(true);

  await act(async () => copy.resolve('turned.jpg'));
  expect(result.current.isTurning).toBe(false);
  expect(result.current.all()).toEqual(['turned.jpg']);
});

test('a camera that fails is reported, and can be tried again', async () => {
  const told = jest.spyOn(ToastService, 'showToast').mockReturnValue();
  const takePhoto = jest.fn().mockRejectedValueOnce(new Error('No space left'));
  const { result } = await renderHook(usePaperPhotos);
  result.current.useCamera({ takePhoto });
  await act(async () => result.current.take());
  expect(told).toHaveBeenCalledWith('The photo could not be taken. Please, try again.');

  takePhoto.mockResolvedValue({ url: 'receipt.jpg' });
  await act(async () => result.current.take());
  expect(result.current.all()).toEqual(['receipt.jpg']);
});
