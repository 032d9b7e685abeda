// Runs all tests, and the files that failed once more: beside the journeys, a test may miss its
// moment.
import { spawnSync } from 'node:child_process';
import { mkdtempSync, readFileSync } from 'node:fs';
import { availableParallelism, tmpdir } from 'node:os';
import { join, relative } from 'node:path';
import { placesFor } from '../../.ci/machine.mjs';
import { reportFailed } from '../../.ci/reportFailed.mjs';

/** What a process needs. It is replaced when it keeps more than half of that after a test. */
const GIGABYTES = 2;
// All other tests run meanwhile.
const processes = [
  `--maxWorkers=${Math.min(placesFor(GIGABYTES), Math.ceil(availableParallelism() / 2))}`,
  `--workerIdleMemoryLimit=${GIGABYTES / 2}GB`,
];

const jest = (...given) =>
  spawnSync('jest', [...processes, ...given], { stdio: 'inherit' }).status ?? 1;
const report = join(mkdtempSync(join(tmpdir(), 'larderix-tests-')), 'report.json');

/** Returns the files that failed. */
function run(...given) {
  if (jest(...given, '--json', `--outputFile=${report}`) === 0) return [];
  const { testResults } = JSON.parse(readFileSync(report, 'utf8'));
  const failed = testResults.filter(({ status }) => status === 'failed').map(({ name }) => name);
  if (failed.length === 0) throw new Error('The tests did not end well, although no file failed');
  return failed;
}

// The first test fills the cache with what nearly all others need, and waits for that.
const first = 'LoggedInStack';
const failed = [
  ...run(first, '--testTimeout=600000'),
  ...run(...process.argv.slice(2), '--testPathIgnorePatterns', first),
];

if (failed.length > 0) {
  process.exitCode = jest('--runTestsByPath', ...failed);
  reportFailed(
    failed.map(name => relative('', name)),
    process.exitCode === 0,
  );
}
