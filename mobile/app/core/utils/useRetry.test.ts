import { renderHook } from '@testing-library/react-native';
import { pass } from '../store/testing';
import { useRetry } from './useRetry';

jest.useFakeTimers();

test('a request is repeated after a failure, but not while it is still under way', async () => {
  let fail = () => {};
  const ask = jest.fn(() => new Promise((_, reject) => (fail = reject as never)));
  await renderHook(() => useRetry(true, ask));
  await pass(9000);
  expect(ask).toHaveBeenCalledTimes(1);
  fail();
  await pass(3000);
  expect(ask).toHaveBeenCalledTimes(2);
});
