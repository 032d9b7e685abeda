import assert from 'node:assert/strict';
import { test } from 'node:test';
import { type GraphQLOutputType, getNamedType, isLeafType, isObjectType } from 'graphql';
import { userById } from '../../accounts/accounts.ts';
import { argumentsOf, attempt, operations } from './testingEveryOperation.ts';
import { nora } from './testingNora.ts';

/** Fields whose value depends on the query, and why the application doesn't mix its answers up. */
const DIFFERENT: Record<string, string> = {
  'UserNode.token': 'Each answer contains a new one, and none is kept.',
  'PurchaseNode.isMatchSubstitute': 'Answers to `pantryMatches` are kept whole.',
  'PurchaseNode.matchedSubstitutionLevel': 'Answers to `pantryMatches` are kept whole.',
  'StoreConnectionNode.userLastCheckedAt': '`eagerStoreConnectionScrapeAt` sets it.',
};

type Known = { value: string; query: string };

test('a record is the same in every answer, because the application keeps one of each', async () => {
  const known = new Map<string, Known>();
  const different = new Set<string>();

  function compare(value: unknown, output: GraphQLOutputType, query: string) {
    const type = getNamedType(output);
    if (!value || !isObjectType(type)) return;
    if (Array.isArray(value)) {
      for (const entry of value) compare(entry, type, query);
      return;
    }
    const record = value as Record<string, unknown>;
    for (const field of Object.values(type.getFields())) {
      const own = record[field.name];
      if (own === undefined) continue;
      compare(own, field.type, query);
      if (!record.id || field.args.length > 0 || !isLeafType(getNamedType(field.type))) continue;
      const key = `${type.name}:${record.id}.${field.name}`;
      const text = JSON.stringify(own);
      const before = known.get(key);
      known.set(key, before ?? { value: text, query });
      const name = `${type.name}.${field.name}`;
      if (before && before.value !== text && !(name in DIFFERENT)) {
        different.add(`${name}: ${before.value} in ${before.query}, ${text} in ${query}`);
      }
    }
  }

  for (const operation of operations) {
    const [kind, { name, type }] = operation;
    if (kind !== 'query') continue;
    const { answer } = await attempt(userById(nora.id) ?? null, operation, argumentsOf(operation));
    compare(JSON.parse(answer)?.[name], type, name);
  }
  assert.deepEqual(
    [...different],
    [],
    'Screens would show what another one has asked for. Let the application keep these answers whole (KEPT_WHOLE), or give the field to the type that holds the record',
  );
});
