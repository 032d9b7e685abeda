import { throttle } from './throttle';

test('of many quick calls the first one runs at once, and the last one after the interval', () => {
  jest.useFakeTimers();
  const run = jest.fn();
  const throttled = throttle(run, 50);
  for (const value of [1, 2, 3]) throttled(value);
  expect(run.mock.calls).toEqual([[1]]);
  jest.advanceTimersByTime(50);
  throttled(4);
  expect(run.mock.calls).toEqual([[1], [3]]);
  jest.advanceTimersByTime(200);
  expect(run.mock.calls).toEqual([[1], [3], [4]]);
  jest.useRealTimers();
});
