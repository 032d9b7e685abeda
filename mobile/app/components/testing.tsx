import { ApolloProvider } from '@apollo/client/react';
import { act, render, type screen } from '@testing-library/react-native';
import { type ComponentType, createElement, type ReactElement } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';
import { Provider, useSelector } from 'react-redux';
import { client } from '../core/data/client';
import type { Root } from '../core/session/configureStore';
import { openSheet, SheetContent } from '../core/sheets';
import type { RootState } from '../core/store/state';
import { startFlow } from '../core/store/testing';
import { WindowRoot } from '../platform/controls/WindowRoot';

type HostElement = Pick<ReturnType<typeof screen.getByText>, 'parent'>;

const METRICS = {
  frame: { x: 0, y: 0, width: 375, height: 667 },
  insets: { top: 0, bottom: 0, left: 0, right: 0 },
};

/**
 * Renders components with the real client and a real store, which it returns. `flow` is a saga that
 * receives the actions.
 */
export async function renderWithStore(pieces: ReactElement, flow: Root = function* nothing() {}) {
  const store = startFlow(flow);
  await render(
    <Provider store={store}>
      <ApolloProvider client={client}>
        <WindowRoot>
          <SafeAreaProvider initialMetrics={METRICS}>{pieces}</SafeAreaProvider>
        </WindowRoot>
      </ApolloProvider>
    </Provider>,
  );
  return store;
}

/** Renders the open bottom sheet without its animation. */
export function SheetHost() {
  const content = useSelector(({ modal }: RootState) => modal.optionsModal.content);
  return <SheetContent value={content}>{content}</SheetContent>;
}

/** Opens a sheet, and draws those that it opens in its place. */
export async function renderSheet(sheet: ReactElement, flow?: Root) {
  const store = await renderWithStore(<SheetHost />, flow);
  await act(async () => void openSheet(sheet));
  return store;
}

/** Whether screen readers reach it: iPhones read an accessible view and everything in it as one. */
export function isReachable({ parent }: HostElement): boolean {
  return !parent || (!parent.props.accessible && isReachable(parent));
}

/** Renders a screen with only the props that the test needs. */
export const screenWith = <Props extends object>(Screen: ComponentType<Props>, given: object) =>
  createElement(Screen, given as Props);

export { pass } from '../core/store/testing';
