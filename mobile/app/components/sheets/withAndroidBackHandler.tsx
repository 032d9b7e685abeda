import { type ComponentType, useEffect } from 'react';
import { useStore } from 'react-redux';
import { closeModal } from '../../core/actions/modalActions';
import { NavigationService } from '../../core/navigation/navigationService';
import { getCurrentRouteName, getLevelsDeep } from '../../core/navigation/navigationState';
import { isTabRoot } from '../../core/navigation/tabs';
import type { RootState } from '../../core/store/state';
import { onBackButton } from '../../platform/keysAndFocus/backButton';

const isOnFirstScreen = () => {
  const state = NavigationService.getNavigator()?.getRootState();
  return getLevelsDeep(state) === 0 || isTabRoot(getCurrentRouteName(state));
};

/**
 * Keeps the back button inside the application. It closes an open options sheet, does nothing while
 * a modal is open, and otherwise goes back one screen, but never leaves the tab.
 */
export function withAndroidBackHandler<Props extends object>(Stack: ComponentType<Props>) {
  return function WithBackButton(props: Props) {
    const store = useStore<RootState>();

    useEffect(
      () =>
        onBackButton(() => {
          const { modalVisible, optionsModal } = store.getState().modal;
          if (optionsModal.modalVisible) store.dispatch(closeModal());
          return optionsModal.modalVisible || modalVisible || isOnFirstScreen();
        }),
      [store],
    );

    return <Stack {...props} />;
  };
}
