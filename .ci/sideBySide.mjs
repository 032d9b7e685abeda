// Runs commands side by side, as many as the machine has memory for, and prints the output of each
// when it has ended. The program of the same package ends before a slow reader has got everything,
// so that failures were cut off.
import concurrently from 'concurrently';
import { placesFor } from './machine.mjs';

/** What a build or a suite of tests needs at most, with all that it starts. */
const GIGABYTES = 5;

const { result } = concurrently(process.argv.slice(2), {
  group: true,
  prefix: 'none',
  maxProcesses: placesFor(GIGABYTES),
});
await result.catch(() => {
  process.exitCode = 1;
});
