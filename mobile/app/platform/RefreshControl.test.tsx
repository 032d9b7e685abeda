import { act, render } from '@testing-library/react-native';
import { RefreshControl as PhoneRefreshControl, type RefreshControlProps } from 'react-native';
import { RefreshControl } from './RefreshControl';

test('a pulled list shows that it is being read until it has been', async () => {
  const { promise, resolve } = Promise.withResolvers<void>();
  await render(<RefreshControl onRefresh={() => promise} refreshing={false} />);
  const { latestRef } = PhoneRefreshControl as unknown as {
    latestRef: { props: RefreshControlProps };
  };
  expect(latestRef.props.refreshing).toBe(false);
  await act(() => void latestRef.props.onRefresh?.());
  expect(latestRef.props.refreshing).toBe(true);
  await act(() => resolve());
  expect(latestRef.props.refreshing).toBe(false);
});
