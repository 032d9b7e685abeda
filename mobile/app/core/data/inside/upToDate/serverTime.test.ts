/**
 * Checks that the time of the back end is kept while the device's clock is wrong, is changed, or
 * the application starts again. Fake timers move the clock and the uptime, and a fresh module
 * stands for a start.
 */
const HOUR = 3_600_000;
const START = Date.parse('2026-03-31T12:00Z');

type ServerTime = typeof import('./serverTime');
/** The module as it is after the application has started. */
const started = () => {
  // Without this, `known` would survive and `restoreServerTime` would do nothing.
  jest.resetModules();
  return require('./serverTime') as ServerTime;
};

let time: ServerTime;
beforeEach(() => {
  jest.useFakeTimers({ now: START });
  time = started();
});

/** How wrong the device takes the time for, in seconds, when this long has passed since `START`. */
const error = (passedMs: number) => (time.serverTime() - START - passedMs) / 1000;

test.each([
  ['is right', 0],
  ['is an hour late', -HOUR],
  ['is years ahead', 30_000 * HOUR],
])('the back end’s time is known while the clock %s, and after it was set back', (_, wrongBy) => {
  jest.setSystemTime(START + wrongBy);
  time.adjustServerTime(START, time.serverTime());
  jest.advanceTimersByTime(5000);
  expect(error(5000)).toBe(0);
  jest.setSystemTime(START + wrongBy - 6 * HOUR);
  // The clock now says that minus 21,595 seconds have passed, the uptime says 10. The larger one
  // counts.
  jest.advanceTimersByTime(5000);
  expect(error(10_000)).toBe(0);
});

test('a slow answer doesn’t make it less exact, and the next one corrects a clock that was set forward', () => {
  time.adjustServerTime(START, START);
  const askedAt = time.serverTime();
  jest.advanceTimersByTime(9000);
  // The count has reached `START` + 9000, which is kept over the older `START` + 1000.
  time.adjustServerTime(START + 1000, askedAt);
  expect(error(9000)).toBe(0);

  jest.setSystemTime(START + HOUR);
  time.adjustServerTime(START + 9000, time.serverTime());
  expect(error(9000)).toBe(0);
});

test('it is known after a start without a connection, and doesn’t run backwards', () => {
  jest.setSystemTime(START - HOUR);
  time.adjustServerTime(START, time.serverTime());
  const stored = time.serverTimeToStore();
  jest.advanceTimersByTime(5000);
  time = started();
  time.restoreServerTime(stored);
  expect(error(5000)).toBe(0);

  jest.setSystemTime(START - 2 * HOUR);
  time = started();
  // The clock plus the stored lead of one hour gives `START` - `HOUR`, so `latest` wins.
  time.restoreServerTime(stored);
  expect(error(0)).toBe(0);
});
