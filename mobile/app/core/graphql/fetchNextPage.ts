import { delay } from '../utils/delay';
import { watchSession } from './dropLateAnswers';

const PAUSES_MS = [3000, 10_000, 30_000];

/**
 * For the end of a list. A failure needs no message: the list goes on showing that more is coming, and
 * it is asked for again.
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
      // The client has reported the error.
      const pause = pauses.next();
      if (pause.done) return;
      await delay(pause.value);
    }
  }
}
