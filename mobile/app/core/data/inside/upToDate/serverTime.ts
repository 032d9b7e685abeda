// The order of changes must not depend on the device's own clock, which can be wrong, and which its
// user can set while changes wait. Each answer of the back end tells its time, and the device
// counts on from there.

type Known = { serverTime: number; clock: number; uptime: number };

let known: Known | undefined;

const countFrom = (time: number) => {
  known = { serverTime: time, clock: Date.now(), uptime: performance.now() };
};

/** The back end's time, as exactly as this device knows it. */
export function serverTime() {
  if (!known) return Date.now();
  // The clock can be set back, and the uptime stands still while a phone sleeps.
  const passedMs = Math.max(Date.now() - known.clock, performance.now() - known.uptime);
  return known.serverTime + passedMs;
}

/** By the clock of the back end. */
export const secondsSince = (time: number) => (serverTime() - time) / 1000;

export const isServerTimeKnown = () => known !== undefined;

/** `received` is the back end's time at some moment between `requestedAt` and now. */
export function adjustServerTime(received: number, requestedAt: number) {
  const now = serverTime();
  countFrom(Math.max(received, Math.min(now, received + now - requestedAt)));
}

export type StoredServerTime = { latest: number; aheadMs: number };

/** Kept for the next start, which may be without a connection. */
export const serverTimeToStore = (): StoredServerTime | undefined =>
  known && { latest: serverTime(), aheadMs: serverTime() - Date.now() };

export function restoreServerTime(stored?: StoredServerTime) {
  if (known || !stored) return;
  countFrom(Math.max(stored.latest, Date.now() + stored.aheadMs));
}
