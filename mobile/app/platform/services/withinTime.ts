/**
 * Gives up a request after this time. Phones would wait for ever if the connection breaks off in
 * silence, as in a lift.
 */
export async function withinTime<Answer>(
  longestMs: number,
  request: (signal: AbortSignal) => Promise<Answer>,
) {
  const waiting = new AbortController();
  const timer = setTimeout(() => waiting.abort(), longestMs);
  try {
    return await request(waiting.signal);
  } finally {
    clearTimeout(timer);
  }
}
