import assert from 'node:assert/strict';
import { test } from 'node:test';
import { memoryForWork, noteEnd, noteInterruption, noteStart, type Work } from './unfinished.ts';

const requestOf = (id: number, callerAddress: string): Work => ({
  caller: { user: { id }, callerAddress },
  isLarge: false,
});

/** Begins those requests that may, and interrupts them. */
const begin = (requests: Work[]) =>
  requests.filter(request => {
    const mayBegin = memoryForWork()(request);
    if (mayBegin) noteInterruption(request);
    return mayBegin;
  });

test('hundreds of long queries don’t fill the memory, and everybody else can still ask', () => {
  const guests = Array.from({ length: 20 }, (_, id) => id);
  const flood = guests.flatMap(id =>
    Array.from({ length: 20 }, () => requestOf(id, '198.51.100.1')),
  );
  const begun = begin(flood);
  assert.equal(begun.length, 8);
  // A family opens the application at the same time.
  const family = [101, 102, 103, 104, 105].map(id => requestOf(id, '203.0.113.5'));
  assert.equal(begin(family).length, 3);

  for (const request of begun) noteEnd(request);
  assert.equal(begin(family.slice(3)).length, 2);
  for (const request of family) noteEnd(request);
});

test('a neighbour in the same mobile network needn’t wait for somebody’s hundred queries', () => {
  const greedy = begin(Array.from({ length: 100 }, () => requestOf(1, '198.51.100.1')));
  const neighbours = [2, 3, 4].map(id => requestOf(id, '198.51.100.1'));
  assert.equal(begin(neighbours).length, 3);
  for (const request of [...greedy, ...neighbours]) noteEnd(request);
});

test('large answers are worked on one after the other, and small ones meanwhile', () => {
  const [one, other, third, small] = [1, 2, 3, 4].map(id => requestOf(id, `198.51.100.${id}`));
  begin([one, other, third, small]);
  for (const request of [one, other, third]) request.isLarge = true;
  noteStart(one);
  noteStart(other);
  assert.deepEqual([one, other, third, small].map(memoryForWork()), [true, true, false, true]);
  noteEnd(one);
  assert.equal(memoryForWork()(third), true);
  for (const request of [other, third, small]) noteEnd(request);
});
