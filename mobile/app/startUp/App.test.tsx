import { act, render, screen, userEvent } from '@testing-library/react-native';
import { takeEvery } from 'typed-redux-saga';
import * as later from '../components/waiting/lazyComponent';
import { APP_CRASHED } from '../core/actions/actionTypes';
import { openOptionsModal } from '../core/actions/modalActions';
import { configureStore } from '../core/session/configureStore';
import { ToastService } from '../core/toast/toastService';
import { App } from './App';

jest.mock(
  'react-native-safe-area-context',
  () => jest.requireActual('react-native-safe-area-context/jest/mock').default,
);
jest.mock('../navigation/stacks', () => ({
  LoggedInStack: () => null,
  LoggedOutStack: () => null,
}));

const Broken = () => {
  throw new Error('This sheet is broken');
};

test('a sheet that fails to render is closed, and the application continues', async () => {
  jest.spyOn(console, 'error').mockReturnValue();
  jest.spyOn(later, 'loadTheRest').mockReturnValue(0 as never);
  const restartSession = jest.fn();
  const store = configureStore([
    function* () {
      yield* takeEvery(APP_CRASHED, restartSession);
    },
  ]);
  await render(<App store={store} />);
  await screen.findByTestId('toasts');
  await act(() => store.dispatch(openOptionsModal({ content: <Broken /> })));
  await userEvent.press(await screen.findByText('Try again'));
  expect(screen.queryByText('Try again')).toBeNull();
  expect(restartSession).toHaveBeenCalledTimes(1);
  await act(() => ToastService.showToast('Here we are'));
  expect(screen.getByText('Here we are')).toBeOnTheScreen();
});
