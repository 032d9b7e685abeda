// Builds the application for the service, unless neither its code nor its settings have changed since. Each build
// gets a folder of its own, so that a running server goes on serving the one with which it has started:
//   dist-live/<fingerprint>    the latest two builds
//   dist-live/current          a link to the one that the next start uses
import { execFileSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import {
  cpSync,
  existsSync,
  globSync,
  mkdirSync,
  readdirSync,
  readFileSync,
  readlinkSync,
  renameSync,
  rmSync,
  statSync,
  symlinkSync,
} from 'node:fs';
import { join } from 'node:path';

process.chdir(join(import.meta.dirname, '..'));

const BUILDS = 'dist-live';
const CURRENT = join(BUILDS, 'current');

const SOURCES = [
  'app/**',
  'assets/**',
  'public/**',
  'plugins/**',
  'scripts/**',
  '*.{ts,js,json}',
  '../backend/schema/**',
  '../package-lock.json',
];

/** Returns a text that changes with the code and the settings of the build. */
function fingerprint() {
  const hash = createHash('sha256');
  const files = SOURCES.flatMap(pattern => globSync(pattern)).sort();
  for (const file of files) {
    if (/\.test\.tsx?$/.test(file) || !statSync(file).isFile()) continue;
    hash.update(file).update(readFileSync(file));
  }
  const settings = Object.entries(process.env).filter(([name]) => name.startsWith('LARDERIX_'));
  return hash.update(JSON.stringify(settings.sort())).digest('hex').slice(0, 16);
}

const currentBuild = () => (existsSync(CURRENT) ? readlinkSync(CURRENT) : undefined);

const DAYS_OPEN = 14;

/** Pages that are still open load parts of the former application when they need them. */
function keepScriptsOf(former, folder) {
  const oldest = Date.now() - DAYS_OPEN * 86_400_000;
  for (const kind of ['_expo', 'assets']) {
    cpSync(join(BUILDS, former, kind), join(folder, kind), {
      recursive: true,
      force: false,
      preserveTimestamps: true,
      filter: path => statSync(path).isDirectory() || statSync(path).mtimeMs > oldest,
    });
  }
}

function build(name, former) {
  const folder = join(BUILDS, `${name}.new`);
  rmSync(folder, { recursive: true, force: true });
  mkdirSync(folder, { recursive: true });
  const run = (program, ...options) => execFileSync(program, options, { stdio: 'inherit' });
  process.env.EXPO_OFFLINE = '1';
  process.env.EXPO_NO_DOTENV = '1';
  run('expo', 'export', '--platform', 'web', '--output-dir', folder);
  run(process.execPath, 'scripts/preloadWelcome.mjs', folder);
  run(process.execPath, 'scripts/compressBuild.mjs', folder);
  if (former) keepScriptsOf(former, folder);
  renameSync(folder, join(BUILDS, name));
}

const name = fingerprint();
const former = currentBuild();
if (former === name) {
  console.log('The application is built already.');
} else {
  if (!existsSync(join(BUILDS, name))) build(name, former);
  // A link is replaced at once, so that no start finds it missing.
  symlinkSync(name, `${CURRENT}.new`);
  renameSync(`${CURRENT}.new`, CURRENT);
  for (const other of readdirSync(BUILDS)) {
    if (![name, former, 'current'].includes(other)) {
      rmSync(join(BUILDS, other), { recursive: true, force: true });
    }
  }
}
