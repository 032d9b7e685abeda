import { act, fireEvent, screen } from '@testing-library/react-native';
import * as log from '../../core/logging/log';
import { openSheet } from '../../core/sheets';
import { ToastService } from '../../core/toast/toastService';
import { renderWithStore, SheetHost } from '../testing';
import { lazySheet, WaitingPage } from './lazySheet';

test('a sheet as high as the screen can be left while it can’t be loaded', async () => {
  jest.spyOn(log, 'logError').mockImplementation();
  jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
  const load = async () => Promise.reject(new Error('Network request failed'));
  const Editor = lazySheet('Editor', load, WaitingPage);
  await renderWithStore(<SheetHost />);
  await act(async () => void openSheet(<Editor />));
  await screen.findByText('Try again');
  await fireEvent.press(screen.getByLabelText('Back'));
  expect(screen.queryByText('Try again')).toBeNull();
});
