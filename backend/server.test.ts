import assert from 'node:assert/strict';
import { once } from 'node:events';
import { type IncomingMessage, request } from 'node:http';
import { test } from 'node:test';
import { address } from './core/testing.ts';

async function statusOf(body: string, headers = {}) {
  const sent = request(`${address}/graphql`, {
    method: 'POST',
    headers: { 'content-type': 'application/json', ...headers },
  }).end(body);
  const [answer]: IncomingMessage[] = await once(sent, 'response');
  return answer.resume().statusCode;
}

test('requests that the application never sends are refused', async () => {
  const query = (text: string) => JSON.stringify({ query: text });
  assert.equal(await statusOf(query('{ minVersion }')), 200);
  assert.equal(await statusOf(query('{ minVersion }'), { host: 'no address' }), 400);
  assert.equal(await statusOf(query(`{ minVersion } # ${'x'.repeat(1_000_000)}`)), 413);
});
