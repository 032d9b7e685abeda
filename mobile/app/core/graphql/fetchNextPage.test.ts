import { startNewSession } from './dropLateAnswers';
import { fetchNextPage } from './fetchNextPage';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a page that couldn’t be loaded is requested again, but not in the next session', async () => {
  const fetchMore = jest.fn().mockRejectedValue(new Error('Network request failed'));
  fetchNextPage(true, fetchMore);
  await jest.advanceTimersByTimeAsync(5000);
  expect(fetchMore).toHaveBeenCalledTimes(2);
  startNewSession();
  await jest.runAllTimersAsync();
  expect(fetchMore).toHaveBeenCalledTimes(2);
});
