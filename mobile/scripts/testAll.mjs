// Runs all tests, and the files that failed once more: beside the journeys, a test may miss its moment.
import { spawnSync } from 'node:child_process';
import { mkdtempSync, readFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

const jest = (...given) => spawnSync('jest', given, { stdio: 'inherit' }).status ?? 1;
const report = join(mkdtempSync(join(tmpdir(), 'larderix-tests-')), 'report.json');

// The first test fills the cache with what nearly all others need.
const isReady = jest('LoggedInStack') === 0;
const others = ['--testPathIgnorePatterns', 'LoggedInStack', '--json', `--outputFile=${report}`];
if (!isReady) process.exitCode = 1;
else if (jest(...others, ...process.argv.slice(2)) !== 0) {
  // Without a report, or if no file has failed, something else is wrong.
  const { testResults } = JSON.parse(readFileSync(report, 'utf8'));
  const failed = testResults.filter(({ status }) => status === 'failed').map(({ name }) => name);
  process.exitCode = failed.length > 0 ? jest('--runTestsByPath', ...failed) : 1;
}
