import { giveUpStuckChanges, patiently } from './patience';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** Sends a request until it is answered. Resolves to the number of tries. */
async function send(answerTakesMs: number) {
  let tries = 0;
  const request = (signal: AbortSignal) =>
    new Promise<boolean>((answer, fail) => {
      tries += 1;
      setTimeout(answer, answerTakesMs, true);
      signal.addEventListener('abort', () => fail(new Error('Given up')));
    });
  while (!(await patiently(request).catch(() => false)));
  return tries;
}

async function triesFor(answerTakesMs: number) {
  const tries = send(answerTakesMs);
  await jest.advanceTimersByTimeAsync(300_000);
  return tries;
}

test('on a line that always needs 12 or 50 s, each change is answered in the end', async () => {
  expect(await triesFor(12_000)).toBe(2);
  // The line is known by now.
  expect(await triesFor(12_000)).toBe(1);
  expect(await triesFor(50_000)).toBeLessThanOrEqual(3);
  expect(await triesFor(100)).toBe(1);
  expect(await triesFor(12_000)).toBe(2);
});

test('when a lost connection is back, what it has swallowed is given up at once', async () => {
  const lost = patiently(
    signal => new Promise((_, fail) => signal.addEventListener('abort', fail)),
  ).catch(() => 'given up');
  await jest.advanceTimersByTimeAsync(6000);
  giveUpStuckChanges();
  expect(await lost).toBe('given up');
});
