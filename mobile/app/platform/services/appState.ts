import { AppState } from 'react-native';

type ApplicationState = 'active' | 'background' | 'inactive';

const known = (state: string | null | undefined): ApplicationState =>
  state === 'background' || state === 'inactive' ? state : 'active';

/** `onChange` returns the function that removes the listener. */
export const appState = {
  current: () => known(AppState.currentState),
  onChange: (listener: (state: ApplicationState) => void) => {
    const subscription = AppState.addEventListener('change', state => listener(known(state)));
    return () => subscription?.remove();
  },
  onMemoryWarning: (listener: () => void) => {
    const subscription = AppState.addEventListener('memoryWarning', listener);
    return () => subscription?.remove();
  },
};

export const isAppInBg = () => appState.current() !== 'active';
