import { CombinedGraphQLErrors } from '@apollo/client';
import { OFFLINE } from '../../testing';
import { startNewSession } from '../upToDate/dropLateAnswers';
import { fetchNextPage } from './fetchNextPage';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

const REFUSED = new CombinedGraphQLErrors({ errors: [{ message: 'Out of order' }] });

test.each([
  ['without a connection, until it is back', OFFLINE, 21],
  ['after errors of the back end, a few times', REFUSED, 4],
])('a page is requested again %s', async (_, error, requests) => {
  const fetchMore = jest.fn().mockRejectedValue(error);
  fetchNextPage(true, () => true, fetchMore);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(fetchMore).toHaveBeenCalledTimes(requests);
  fetchMore.mockResolvedValue({});
  await jest.runAllTimersAsync();
});

test.each([
  ['in the next session', startNewSession],
  ['when the list has closed', (close: () => void) => close()],
])('a page isn’t requested again %s', async (_, end) => {
  const fetchMore = jest.fn().mockRejectedValue(OFFLINE);
  let isOpen = true;
  fetchNextPage(true, () => isOpen, fetchMore);
  await jest.advanceTimersByTimeAsync(5000);
  expect(fetchMore).toHaveBeenCalledTimes(2);
  end(() => {
    isOpen = false;
  });
  await jest.runAllTimersAsync();
  expect(fetchMore).toHaveBeenCalledTimes(2);
});
