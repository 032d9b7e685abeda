import assert from 'node:assert/strict';
import { test } from 'node:test';
import { address } from '../core/testing/testing.ts';
import { receiptOfToday, SAMPLE_RECEIPT } from './sampleReceipt.ts';

test('the sample receipt is printed once a day, however often strangers ask for it', async () => {
  const picture = await receiptOfToday();
  const answer = await fetch(address + SAMPLE_RECEIPT);
  assert.equal(answer.headers.get('content-type'), 'image/jpeg');
  assert.deepEqual(Buffer.from(await answer.arrayBuffer()), picture);
  assert.equal(await receiptOfToday(), picture, 'the same one, and not another like it');
});
