import assert from 'node:assert/strict';
import { test } from 'node:test';
import { memoize } from './memoize.ts';

test('what nobody recognises is only looked up once', () => {
  let times = 0;
  const recognise = memoize((_word: string) => {
    times += 1;
    return undefined;
  });
  for (const word of ['xyzzy', 'xyzzy']) recognise(word);
  assert.equal(times, 1);
});
