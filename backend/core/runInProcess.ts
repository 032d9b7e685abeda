import { fork } from 'node:child_process';
import { once } from 'node:events';
import { fileURLToPath } from 'node:url';

// Pages, pictures and texts from outside can take forever to read or use up all memory, by accident
// or on purpose. They are therefore read in processes of their own.

/** The number of calls that run at the same time. Further ones wait. */
const MOST_PROCESSES = 4;

type Limits = { seconds: number; megabytes: number };
type Functions<Module> = { [Name in keyof Module]: (...given: never[]) => unknown };

let running = 0;
const waiting: (() => void)[] = [];

async function whenFree<Result>(work: () => Promise<Result>) {
  if (running < MOST_PROCESSES) running += 1;
  else await new Promise<void>(begin => waiting.push(begin));
  try {
    return await work();
  } finally {
    const next = waiting.shift();
    if (next) next();
    else running -= 1;
  }
}

const PROCESS = fileURLToPath(new URL('./separateProcess.ts', import.meta.url));

/**
 * Calls functions of a module in a process of its own, so that they can't block or end the server.
 * (A thread wouldn't suffice: if it runs out of memory, the whole server ends.) The call rejects if
 * it exceeds its limits or throws. Arguments and results are copied, so they can be plain values
 * and buffers, but no functions or classes. The module must not import the database.
 */
export const runInProcess =
  <Module extends Functions<Module>>(module: URL, { seconds, megabytes }: Limits) =>
  <Name extends keyof Module & string>(name: Name, ...given: Parameters<Module[Name]>) =>
    whenFree(async () => {
      const child = fork(PROCESS, [module.href, name], {
        execArgv: ['--disable-warning=ExperimentalWarning', `--max-old-space-size=${megabytes}`],
        serialization: 'advanced',
        stdio: ['ignore', 'ignore', 'ignore', 'ipc'],
      });
      const ended = new AbortController();
      child.once('exit', () => ended.abort());
      const signal = AbortSignal.any([ended.signal, AbortSignal.timeout(seconds * 1000)]);
      try {
        child.send(given);
        const [result] = await once(child, 'message', { signal });
        return result as Awaited<ReturnType<Module[Name]>>;
      } catch (cause) {
        throw new Error(`${name} exceeded its limits or failed`, { cause });
      } finally {
        child.kill('SIGKILL');
      }
    });
