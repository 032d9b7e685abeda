// What this machine can do at the same time, and how fast it is.
import { availableParallelism, freemem, loadavg, totalmem } from 'node:os';

const GIGABYTE = 2 ** 30;

/** Without a limit of its own, this process has a senselessly high one. */
const memory = Math.min(totalmem(), process.constrainedMemory() || Number.POSITIVE_INFINITY);

/**
 * What others need at the moment, such as builds, is soon free again. So a quarter of all
 * is always counted on.
 */
const usableGigabytes = () => Math.max(Math.min(freemem(), memory), memory / 4) / GIGABYTE;

/**
 * Returns how many programs that need this much memory can run side by side.
 * @param {number} gigabytes
 */
export const placesFor = gigabytes =>
  Math.max(1, Math.min(availableParallelism(), Math.floor(usableGigabytes() / gigabytes)));

/** Returns how many times as long as usual everything takes now. */
export const slowdown = () => Math.max(1, loadavg()[0] / availableParallelism());
