const SHORTEST_LIMIT_MS = 10_000;
const LONGEST_LIMIT_MS = 60_000;
/** A request from before the connection was lost may never be answered. */
const STUCK_AFTER_MS = 5000;

let limitMs = SHORTEST_LIMIT_MS;

type Waiting = { since: number; giveUp: () => void };

const underWay = new Set<Waiting>();

/**
 * Gives up a request that takes too long, because in a lift it may never be answered. But some
 * lines are always slow: then the next requests may take longer, so that each change is
 * answered in the end.
 */
export async function patiently<Answer>(request: (signal: AbortSignal) => Promise<Answer>) {
  const given = limitMs;
  const abort = new AbortController();
  const waiting = { since: Date.now(), giveUp: () => abort.abort() };
  const timer = setTimeout(() => {
    limitMs = Math.min(Math.max(limitMs, 2 * given), LONGEST_LIMIT_MS);
    waiting.giveUp();
  }, given);
  underWay.add(waiting);
  try {
    const answer = await request(abort.signal);
    const tookMs = Date.now() - waiting.since;
    limitMs = Math.min(Math.max(SHORTEST_LIMIT_MS, 2 * tookMs), LONGEST_LIMIT_MS);
    return answer;
  } finally {
    clearTimeout(timer);
    underWay.delete(waiting);
  }
}

/** Call this when a lost connection is back. What was under way is then sent again. */
export function giveUpStuckChanges() {
  for (const { since, giveUp } of underWay) {
    if (Date.now() - since > STUCK_AFTER_MS) giveUp();
  }
}
