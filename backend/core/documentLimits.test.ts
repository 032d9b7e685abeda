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

test('lists within lists are refused when they come to too many rows', async () => {
  const within = (levels: number): string =>
    levels === 0
      ? 'id'
      : `pantrycategorySet { edges { node { purchases { edges { node { ${within(levels - 1)} } } } } } }`;
  const purchases = async (levels: number) =>
    ask(await signIn('Nora'), `{ householdPurchases { edges { node { ${within(levels)} } } } }`);
  assert.equal((await purchases(1)).errors, undefined);
  assert.deepEqual(await purchases(9), { errors: [{ message: 'This asks for too much at once' }] });
});
