import assert from 'node:assert/strict';
import { test } from 'node:test';
import { ask, signIn } from './testing.ts';

test('a few lines that ask for millions of fields are refused at once', async () => {
  const doublings = Array.from(
    { length: 30 },
    (_, level) => `fragment F${level} on ProductNode {
      one: coreIngredient { defaultProduct { ...F${level + 1} } }
      other: coreIngredient { defaultProduct { ...F${level + 1} } }
    }`,
  );
  const { errors } = await ask(
    await signIn('Nora'),
    `{ product(id: 1) { ...F0 } } ${doublings.join(' ')} fragment F30 on ProductNode { id }`,
  );
  assert.equal(errors?.[0].message, 'This asks for too much at once');
});
