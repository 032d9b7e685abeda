import assert from 'node:assert/strict';
import { spawnSync } from 'node:child_process';
import { test } from 'node:test';

for (const [version, isAccepted] of [
  ['2.11', true],
  ['3.0', true],
  ['2.10', false],
  ['2.5.1', false],
] as const) {
  test(`MIN_VERSION=${version} is ${isAccepted ? 'accepted' : 'refused'}`, () => {
    const { status, stderr } = spawnSync(process.execPath, [`${import.meta.dirname}/settings.ts`], {
      env: { MIN_VERSION: version },
      encoding: 'utf8',
    });
    assert.equal(status, isAccepted ? 0 : 1, stderr);
    if (!isAccepted) assert.match(stderr, /^MIN_VERSION can’t be/);
  });
}
