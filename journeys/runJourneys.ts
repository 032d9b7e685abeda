// Runs the journeys in the given files, or all of them. The longest files begin first, so that none
// is left alone at the end.
import { spawnSync } from 'node:child_process';
import { globSync, statSync, writeFileSync } from 'node:fs';
import { availableParallelism } from 'node:os';
import { join, relative } from 'node:path';
import { run } from 'node:test';
import { spec } from 'node:test/reporters';
import { parseArgs } from 'node:util';
import { placesFor } from '../.ci/machine.mjs';
import { globalSetup, globalTeardown } from '../backend/seed/seedForTests.ts';

/** What a back end and a browser with two people need. */
const GIGABYTES_OF_FILE = 1;

/** All other tests run meanwhile. */
const filesAtOnce = Math.min(
  placesFor(GIGABYTES_OF_FILE),
  Math.ceil(availableParallelism() * 0.75),
);

/** Only a file that hangs takes that long. */
const LONGEST_FILE_MS = 60 * 60_000;

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: {
    'test-name-pattern': { type: 'string', multiple: true },
    'second-try': { type: 'boolean' },
  },
});

const sizeOf = (file: string) => statSync(file).size;
const files = globSync(positionals.length > 0 ? positionals : '**/*.test.ts');
if (files.length === 0) throw new Error('There are no such files');

const failed: { file: string; name: string }[] = [];

await globalSetup();
const events = run({
  files: files.toSorted((one, other) => sizeOf(other) - sizeOf(one)),
  concurrency: filesAtOnce,
  timeout: LONGEST_FILE_MS,
  testNamePatterns: values['test-name-pattern'],
});
events.on('test:fail', ({ file = '', name }) => failed.push({ file: relative('', file), name }));
for await (const text of events.compose(spec)) process.stdout.write(text);
globalTeardown();

if (failed.length > 0) process.exitCode = 1;

// On a busy machine, a journey may miss its moment, but a fault fails twice.
if (failed.length > 0 && files.length > 1 && !values['second-try']) {
  const failedFiles = new Set(failed.map(({ file }) => file));
  const again = [...process.execArgv, import.meta.filename, '--second-try', ...failedFiles];
  process.exitCode = spawnSync(process.execPath, again, { stdio: 'inherit' }).status ?? 1;
  const names = failed.map(({ file, name }) => `${file}: ${name}\n`).join('');
  if (process.exitCode === 0) console.log(`These passed only at the second try:\n${names}`);
  // For whoever collects them, as CI does.
  const { FAILED_TESTS } = process.env;
  if (FAILED_TESTS) writeFileSync(join(FAILED_TESTS, `journeys-${process.pid}`), names);
}
