// Runs the journeys in the given files, or all of them. The longest files begin first, so that none
// is left alone at the end.
import { spawnSync } from 'node:child_process';
import { globSync, statSync, writeFileSync } from 'node:fs';
import { join, relative } from 'node:path';
import { run } from 'node:test';
import { spec } from 'node:test/reporters';
import { parseArgs } from 'node:util';
import { globalSetup, globalTeardown } from '../backend/seed/seedForTests.ts';

/** Browsers wait more than they compute. */
const FILES_AT_ONCE = 6;

/** On a busy machine, the longest file takes half of this. */
const LONGEST_FILE_MS = 20 * 60_000;

const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { 'test-name-pattern': { type: 'string', multiple: true } },
});

const sizeOf = (file: string) => statSync(file).size;
const files = globSync(positionals.length > 0 ? positionals : '**/*.test.ts');
if (files.length === 0) throw new Error('There are no such files');

const failed: { file: string; name: string }[] = [];

await globalSetup();
const events = run({
  files: files.toSorted((one, other) => sizeOf(other) - sizeOf(one)),
  concurrency: FILES_AT_ONCE,
  timeout: LONGEST_FILE_MS,
  testNamePatterns: values['test-name-pattern'],
});
events.on('test:fail', ({ file = '', name }) => failed.push({ file: relative('', file), name }));
for await (const text of events.compose(spec)) process.stdout.write(text);
globalTeardown();

if (failed.length > 0) process.exitCode = 1;

// CI sets `FAILED_TESTS` to a folder for the names of what has failed, and has those files run
// again. On a busy machine, a journey may miss its moment, but a fault fails twice.
const { FAILED_TESTS, ...env } = process.env;
if (failed.length > 0 && FAILED_TESTS) {
  const names = failed.map(({ file, name }) => `${file}: ${name}\n`).join('');
  writeFileSync(join(FAILED_TESTS, `journeys-${process.pid}`), names);
  const failedFiles = new Set(failed.map(({ file }) => file));
  const again = [...process.execArgv, import.meta.filename, ...failedFiles];
  process.exitCode = spawnSync(process.execPath, again, { env, stdio: 'inherit' }).status ?? 1;
}
