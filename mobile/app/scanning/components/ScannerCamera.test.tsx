import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { VisionCamera } from '../../components/camera/VisionCamera';
import { ToastService } from '../../core/toast/toastService';
import { ScannerCamera } from './ScannerCamera';

jest.mock('../../components/camera/VisionCamera', () => ({ VisionCamera: jest.fn(() => null) }));

test('a typed barcode with a wrong digit stays, and the user is told', async () => {
  const showToast = jest.spyOn(ToastService, 'showToast').mockReturnValue();
  const read = jest.fn();
  await render(<ScannerCamera onBarCodeRead={read} />);
  await act(async () => jest.mocked(VisionCamera).mock.lastCall?.[0].onUnavailable?.());
  const type = async (code: string) => {
    await fireEvent.changeText(screen.getByLabelText('Barcode'), code);
    await fireEvent(screen.getByLabelText('Barcode'), 'submitEditing');
    return screen.getByLabelText('Barcode').props.value;
  };
  expect(await type('036000291453')).toBe('036000291453');
  expect(showToast).toHaveBeenCalledTimes(1);
  expect(await type('0 36000 29145 2')).toBe('');
  expect(read.mock.calls).toEqual([['036000291452']]);
});
