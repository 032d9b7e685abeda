// Starts another version of the server on a copy of the data, while the present one is running:
//   npm run trial -w backend -- <folder of the version>
// Nobody can reach it, it sends nothing, and it ends as soon as it has answered once.
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import {
  copyFileSync,
  existsSync,
  linkSync,
  mkdirSync,
  readFileSync,
  rmSync,
  statSync,
} from 'node:fs';
import { join, resolve } from 'node:path';
import { MINUTE_MS } from '../dates/durations.ts';
import { freeBytes, MEGABYTE } from '../diskSpace.ts';
import { settings } from '../settings.ts';
import { copyDatabase, copyNewFiles, databaseIn, TRIAL } from './copyData.ts';
import { serverToUpdate } from './runningServers.ts';

const LONGEST_START_MS = 30 * MINUTE_MS;

/** The new version may write each table anew. */
const SPACE_FOR_EACH_BYTE = 3;

/**
 * Returns the settings of a running server, which the new version must understand, too.
 * Only Linux tells them.
 */
function settingsOf(processId: number) {
  try {
    const lines = readFileSync(`/proc/${processId}/environ`, 'utf8').split('\0').filter(Boolean);
    return Object.fromEntries(lines.map(line => line.split(/=(.*)/s, 2)));
  } catch {
    return process.env;
  }
}

/** Pictures need no space as links, because files are never changed. Some disks have no links. */
function linkOrCopy(file: string, copy: string) {
  try {
    linkSync(file, copy);
  } catch {
    copyFileSync(file, copy);
  }
}

async function copyForTrial(dataDir: string, copy: string) {
  rmSync(copy, { recursive: true, force: true });
  mkdirSync(copy, { recursive: true, mode: 0o700 });
  if (!existsSync(databaseIn(dataDir))) return;
  const neededBytes = SPACE_FOR_EACH_BYTE * statSync(databaseIn(dataDir)).size;
  if (freeBytes(dataDir) < neededBytes) {
    const megabytes = Math.ceil(neededBytes / MEGABYTE);
    throw new Error(`To try the new version, ${megabytes} MB of the disk must be free.`);
  }
  copyNewFiles(dataDir, copy, linkOrCopy);
  await copyDatabase(databaseIn(dataDir), databaseIn(copy));
}

/**
 * Starts a command in a group of its own, and returns it together with what ends all
 * that it has started.
 */
function start(folder: string, env: NodeJS.ProcessEnv, [command = '', ...options]: string[]) {
  const started = spawn(command, options, { cwd: folder, env, stdio: 'inherit', detached: true });
  const end = () => {
    try {
      process.kill(-(started.pid ?? 0), 'SIGKILL');
    } catch {
      // All have ended.
    }
  };
  return { started, end };
}

const [version = '.'] = process.argv.slice(2);
const { dataDir, processId } = serverToUpdate(settings.dataDir);
const copy = join(dataDir, TRIAL);
let endServer = () => {};
process.once('exit', () => {
  endServer();
  rmSync(copy, { recursive: true, force: true });
});
for (const signal of ['SIGINT', 'SIGTERM', 'SIGHUP']) process.once(signal, () => process.exit(1));
try {
  await copyForTrial(dataDir, copy);
  const env = {
    ...(processId ? settingsOf(processId) : process.env),
    TRIAL: '1',
    DATA_DIR: copy,
    RUN_DIR: copy,
    PORT: '0',
    LISTEN_HOST: '127.0.0.1',
  };
  const folder = resolve(process.env.INIT_CWD ?? '.', version);
  const { started, end } = start(folder, env, ['npm', 'run', '--silent', 'live', '-w', 'backend']);
  endServer = end;
  const [code] = await once(started, 'exit', { signal: AbortSignal.timeout(LONGEST_START_MS) });
  process.exit(code ?? 1);
} catch (error) {
  console.error((error as Error).message);
  process.exit(1);
}
