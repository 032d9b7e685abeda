import assert from 'node:assert/strict';
import { test } from 'node:test';
import { connection } from './connections.ts';

test('pages have a greatest length, but lists without pages are answered completely', () => {
  const nodes = Array.from({ length: 2100 }, (_, id) => ({ id }));
  assert.equal(connection(nodes).edges.length, 2100);
  const first = connection(nodes, {});
  assert.equal(first.edges.length, 2000);
  const second = connection(nodes, { after: first.pageInfo.endCursor });
  assert.deepEqual([second.edges[0].node.id, second.edges.length], [2000, 100]);
});
