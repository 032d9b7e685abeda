// Runs commands side by side, and prints the output of each when it has ended. The program of the same package
// ends before a slow reader has got everything, so that failures were cut off.
import concurrently from 'concurrently';

const { result } = concurrently(process.argv.slice(2), { group: true, prefix: 'none' });
await result.catch(() => {
  process.exitCode = 1;
});
