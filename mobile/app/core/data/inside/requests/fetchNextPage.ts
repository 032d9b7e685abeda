import { CombinedGraphQLErrors } from '@apollo/client';
import { delay, RETRY_OFFLINE_MS } from '../../../utils/delay';
import { watchSession } from '../upToDate/dropLateAnswers';

const PAUSES_AFTER_ERRORS_MS = [3000, 10_000, 30_000];

/**
 * Reads the next page of a list. Without a connection, it tries again until there is one, because a
 * list that is scrolled to its end doesn't ask a second time. There is no error message, because
 * the list still shows that more is loading.
 */
export async function fetchNextPage(
  hasNextPage: boolean | undefined,
  isWanted: () => boolean,
  fetchMore: () => Promise<unknown>,
) {
  const isSameSession = watchSession();
  const pausesAfterErrors = PAUSES_AFTER_ERRORS_MS.values();
  while (hasNextPage && isWanted() && isSameSession()) {
    try {
      await fetchMore();
      return;
    } catch (error) {
      // The client has logged the error already.
      const hasAnswered = CombinedGraphQLErrors.is(error);
      const pauseMs = hasAnswered ? pausesAfterErrors.next().value : RETRY_OFFLINE_MS;
      if (!pauseMs) return;
      await delay(pauseMs);
    }
  }
}
