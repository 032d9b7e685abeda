import { act, render } from '@testing-library/react-native';
import { RefreshControl as PhoneRefreshControl, type RefreshControlProps } from 'react-native';
import { RefreshControl } from './RefreshControl';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a list that the user has pulled down shows the loading sign until it has been read', async () => {
  const { promise, resolve } = Promise.withResolvers<void>();
  await render(<RefreshControl onRefresh={() => promise} />);
  const { latestRef } = PhoneRefreshControl as unknown as {
    latestRef: { props: RefreshControlProps };
  };
  expect(latestRef.props.refreshing).toBe(false);
  await act(async () => {
    latestRef.props.onRefresh?.();
    await jest.advanceTimersByTimeAsync(5000);
  });
  expect(latestRef.props.refreshing).toBe(true);
  await act(() => resolve());
  expect(latestRef.props.refreshing).toBe(false);
});
