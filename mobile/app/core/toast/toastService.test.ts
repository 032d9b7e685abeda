import { AppState } from 'react-native';
import { ToastService } from './toastService';

test('what happened while nobody was looking is told when the user comes back', () => {
  const listeners: (() => void)[] = [];
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    listeners.push(listener as never);
    return { remove() {} } as never;
  });
  const go = (state: string) => {
    Object.assign(AppState, { currentState: state });
    for (const listener of listeners) listener();
  };
  const show = jest.fn();
  const told = () => show.mock.calls.map(([{ subtitle }]) => subtitle);

  // The system has started the application, and no component exists.
  go('background');
  ToastService.showToast('Oranges were added');
  ToastService.showNetworkErrorToast();
  ToastService.setToastRef({ show, hideAll() {} });
  expect(told()).toEqual([]);
  go('active');
  expect(told()).toEqual(['Oranges were added']);
  go('background');
  go('active');
  expect(told()).toHaveLength(1);

  go('background');
  ToastService.showToast('Milk was added');
  // The session has ended meanwhile.
  ToastService.hideToasts();
  go('active');
  expect(told()).toHaveLength(1);
});
