// Builds the application for the service, unless neither its code nor its settings have changed
// since. Each build has a folder of its own, so that people are served all the time, also while
// the next one is made:
//   dist-live/<fingerprint>    the latest two builds
//   dist-live/current          a link to the one that the server uses
import { execFileSync } from 'node:child_process';
import { createHash } from 'node:crypto';
import {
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
import { refuseMistakesIn } from '../../backend/core/settingMistakes.ts';
import { keepScriptsOf } from './keepScripts.ts';

refuseMistakesIn(process.env);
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

/** An update by hand and a restart may both be building. */
const UNFINISHED = /[.]new$/;
const HOUR_MS = 3_600_000;
const isBeingBuilt = name =>
  UNFINISHED.test(name) && Date.now() - statSync(join(BUILDS, name)).mtimeMs < HOUR_MS;

function build(name, former) {
  const folder = join(BUILDS, `${name}-${process.pid}.new`);
  mkdirSync(folder, { recursive: true });
  const run = (program, ...options) => execFileSync(program, options, { stdio: 'inherit' });
  process.env.EXPO_OFFLINE = '1';
  process.env.EXPO_NO_DOTENV = '1';
  run('expo', 'export', '--platform', 'web', '--output-dir', folder);
  run(process.execPath, 'scripts/preloadWelcome.mjs', folder);
  run(process.execPath, 'scripts/compressBuild.mjs', folder);
  if (former) keepScriptsOf(join(BUILDS, former), folder);
  if (existsSync(join(BUILDS, name))) rmSync(folder, { recursive: true });
  else renameSync(folder, join(BUILDS, name));
}

const name = fingerprint();
const former = currentBuild();
if (former === name) {
  console.log('The application is built already.');
} else {
  if (former) console.log('The former build is served until the new one is ready.');
  if (!existsSync(join(BUILDS, name))) build(name, former);
  // A link is replaced at once, so that no start finds it missing.
  rmSync(`${CURRENT}.new`, { force: true });
  symlinkSync(name, `${CURRENT}.new`);
  renameSync(`${CURRENT}.new`, CURRENT);
  for (const other of readdirSync(BUILDS)) {
    if ([name, former, 'current'].includes(other) || isBeingBuilt(other)) continue;
    rmSync(join(BUILDS, other), { recursive: true, force: true });
  }
}
