import { act, render } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { closeModal, openModal, openOptionsModal } from '../../core/actions/modalActions';
import { NavigationService } from '../../core/navigation/navigationService';
import type { NavigationTree } from '../../core/navigation/navigationState';
import { configureStore } from '../../core/session/configureStore';
import { onBackButton } from '../../platform/keysAndFocus/backButton';
import { withAndroidBackHandler } from './withAndroidBackHandler';

jest.mock('../../platform/keysAndFocus/backButton');

const stopListening = jest.fn();
const listen = jest.mocked(onBackButton).mockReturnValue(stopListening);
const pressBack = () => listen.mock.lastCall?.[0]();

const stackOf = (...names: string[]): NavigationTree => ({
  index: names.length - 1,
  routes: names.map(name => ({ name })),
});

const showScreens = (...names: string[]) =>
  jest
    .spyOn(NavigationService, 'getNavigator')
    .mockReturnValue({ getRootState: () => stackOf(...names) } as never);

const Stack = withAndroidBackHandler(() => null);

test('the back button never leaves a tab, closes a sheet first and waits for a modal', async () => {
  const store = configureStore([]);
  const view = await render(
    <Provider store={store}>
      <Stack />
    </Provider>,
  );
  showScreens('LoggedInScreen');
  expect(pressBack()).toBe(true);
  showScreens('About', 'PlanContainer');
  expect(pressBack()).toBe(true);
  showScreens('PlanContainer', 'About');
  expect(pressBack()).toBe(false);

  await act(() => store.dispatch(openModal({ content: null })));
  expect(pressBack()).toBe(true);
  expect(store.getState().modal.modalVisible).toBe(true);
  await act(() => store.dispatch(closeModal()));

  await act(() => store.dispatch(openOptionsModal({ content: null })));
  expect(pressBack()).toBe(true);
  expect(store.getState().modal.optionsModal.modalVisible).toBe(false);
  expect(pressBack()).toBe(false);

  await view.unmount();
  expect(stopListening).toHaveBeenCalled();
});
