import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import * as log from '../../core/logging/log';
import { ToastService } from '../../core/toast/toastService';
import { renderWithStore } from '../testing';
import { lazyComponent } from './lazyComponent';

const Greeting = ({ name }: { name: string }) => <Text>Hello {name}</Text>;

test('a component whose code couldn’t be loaded can be tried again, with the same props', async () => {
  const logError = jest.spyOn(log, 'logError').mockImplementation();
  const told = jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
  const load = jest
    .fn(async () => ({ default: Greeting }))
    .mockRejectedValueOnce(new Error('Network request failed'));
  const Later = lazyComponent<{ name: string }>(load);

  await renderWithStore(<Later name="Nora" />);
  await fireEvent.press(await screen.findByText('Try again'));
  await waitFor(() => screen.getByText('Hello Nora'));
  expect([logError.mock.calls.length, told.mock.calls.length]).toEqual([1, 1]);
});

test('a page can offer a way out while it can’t be loaded', async () => {
  jest.spyOn(log, 'logError').mockImplementation();
  jest.spyOn(ToastService, 'showNetworkErrorToast').mockReturnValue();
  const load = async () => Promise.reject(new Error('Network request failed'));
  const Later = lazyComponent(load, { Escape: Greeting as never });
  await renderWithStore(<Later />);
  await screen.findByText(/^Hello/);
});
