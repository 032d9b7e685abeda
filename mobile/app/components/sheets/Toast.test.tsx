import { act, fireEvent, screen } from '@testing-library/react-native';
import { AccessibilityInfo } from 'react-native';
import { openModal, openOptionsModal } from '../../core/actions/modalActions';
import { setTabRef } from '../../core/navigation/tabBar';
import { showLowerButton } from '../../core/toast/lowerButtons';
import { ToastService } from '../../core/toast/toastService';
import { pass, renderWithStore } from '../testing';
import { Toast } from './Toast';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const open = () => renderWithStore(<Toast getRef={ToastService.setToastRef} />);

const show = (run: () => void) => act(async () => run());

test('a message is shown once and disappears after its own time', async () => {
  await open();
  await show(() => {
    ToastService.showToast('Milk was added');
    ToastService.showToast('Milk was added', 'Again');
    ToastService.showToastWithAction('Recipe imported', 'View', () => {}, undefined, 10000);
  });
  expect(screen.getAllByText('Milk was added')).toHaveLength(1);
  expect(screen.getByText('VIEW')).toBeTruthy();

  await pass(3300);
  expect(screen.queryByText('Milk was added')).toBeNull();
  expect(screen.getByText('Recipe imported')).toBeTruthy();

  await pass(7000);
  expect(screen.queryByText('Recipe imported')).toBeNull();
  await show(() => ToastService.showToast('Milk was added'));
  expect(screen.getByText('Milk was added')).toBeTruthy();
});

test('iPhones say a message that has appeared, once', async () => {
  const say = jest.spyOn(AccessibilityInfo, 'announceForAccessibilityWithOptions').mockClear();
  await open();
  await show(() => ToastService.showToastWithAction('Milk was removed', 'Undo', () => {}));
  await pass(1000);
  await show(() => ToastService.showToast('No connection'));
  expect(say.mock.calls.map(([message]) => message)).toEqual([
    'Milk was removed, Undo',
    'No connection',
  ]);
});

test('the action can be pressed once, which closes the toast', async () => {
  const undo = jest.fn();
  await open();
  await show(() => ToastService.showToastWithAction('Milk was removed', 'Undo', undo));
  await fireEvent.press(screen.getByText('UNDO'));
  await fireEvent.press(screen.getByText('UNDO'));
  expect(undo).toHaveBeenCalledTimes(1);
  await pass(200);
  expect(screen.queryByText('Milk was removed')).toBeNull();
});

test('after two removals "Undo" restores the last one', async () => {
  const [undoFirst, undoSecond] = [jest.fn(), jest.fn()];
  const remove = (undo: () => void) =>
    show(() => ToastService.showToastWithAction('The product was removed', 'Undo', undo));
  await open();
  await remove(undoFirst);
  await pass(2000);
  await remove(undoSecond);
  await pass(2000);
  await fireEvent.press(screen.getByText('UNDO'));
  expect(undoFirst).not.toHaveBeenCalled();
  expect(undoSecond).toHaveBeenCalledTimes(1);
});

test('opening the main modal removes all toasts, and only its own are shown above it', async () => {
  const store = await open();
  await show(() => ToastService.showToast('Behind'));
  await show(() => store.dispatch(openModal({ content: null })));
  expect(screen.queryByText('Behind')).toBeNull();

  await show(() => {
    ToastService.showToast('Behind');
    ToastService.showNetworkErrorToast();
  });
  expect(screen.queryByText('Behind')).toBeNull();
  expect(screen.getByText('Lost network connection. Please, try again later.')).toBeTruthy();

  await show(() => store.dispatch(openOptionsModal({ content: null })));
  await show(() => ToastService.showToast('Over the sheet'));
  expect(screen.getByText('Over the sheet')).toBeTruthy();
  // The sheet has buttons at the lower edge and a back arrow at the top, which stay free.
  expect(screen.getByTestId('toasts')).toHaveStyle({ top: 52 });
});

test('toasts lie just above the tab bar, or above the buttons that lie there', async () => {
  await open();
  await show(() => ToastService.showToast('Milk was added'));
  expect(screen.getByTestId('toasts')).toHaveStyle({ bottom: 84 });
  let hideFooter = () => {};
  await act(() => {
    hideFooter = showLowerButton(120);
  });
  expect(screen.getByTestId('toasts')).toHaveStyle({ bottom: 120 });
  await act(hideFooter);
  await act(() => setTabRef({ isVisible: () => true } as never));
  expect(screen.getByTestId('toasts')).toHaveStyle({ bottom: 48 });
  let hideButton = () => {};
  await act(() => {
    hideButton = showLowerButton();
  });
  expect(screen.getByTestId('toasts')).toHaveStyle({ bottom: 132 });
  await act(hideButton);
  await act(() => setTabRef(null));
});
