import { act, render } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider } from 'react-redux';
import { startFlow } from '../../core/store/testing';

const METRICS = {
  frame: { x: 0, y: 0, width: 375, height: 667 },
  insets: { top: 0, bottom: 0, left: 0, right: 0 },
};

/** Draws pieces of the kit over a real store, which it answers. */
export async function renderWithStore(pieces: ReactElement) {
  const store = startFlow(function* nothing() {});
  await render(
    <Provider store={store}>
      <SafeAreaProvider initialMetrics={METRICS}>{pieces}</SafeAreaProvider>
    </Provider>,
  );
  return store;
}

export const pass = (milliseconds: number) =>
  act(async () => {
    await jest.advanceTimersByTimeAsync(milliseconds);
  });
