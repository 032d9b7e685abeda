import { delay } from '../utils/delay';
import { watchSession } from './dropLateAnswers';

const PAUSES_MS = [3000, 10_000, 30_000];

/**
 * Reads the next page of a list, and tries again when that fails. There is no error message,
 * because the list still shows that more is loading.
 */
export async function fetchNextPage(
  hasNextPage: boolean | undefined,
  fetchMore: () => Promise<unknown>,
) {
  const isSameSession = watchSession();
  const pauses = PAUSES_MS.values();
  while (hasNextPage && isSameSession()) {
    try {
      await fetchMore();
      return;
    } catch {
      // The client has logged the error already.
      const pause = pauses.next();
      if (pause.done) return;
      await delay(pause.value);
    }
  }
}
