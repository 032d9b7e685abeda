import { test } from 'node:test';
import { type GraphQLInputType, getNullableType, isInputObjectType, isListType } from 'graphql';
import { userById } from '../../accounts/accounts.ts';
import { db } from '../database/database.ts';
import { argumentsOf, attempt, operations } from './testingEveryOperation.ts';
import { nora } from './testingNora.ts';

const ODD: Record<string, unknown[]> = {
  ID: ['', 'x', '-1', '999999999', '9'.repeat(30), '__proto__'],
  Int: [-1, 2 ** 31 - 1],
  Float: [-1, 1e308],
  String: ['', '\u0000😀%"', 'a b '.repeat(2000), '__proto__', 'constructor'],
  Boolean: [],
};

const names = Array.from({ length: 2000 }, (_, number) => number.toString(36));

/** Returns values that the schema allows, but that no user would enter. */
function oddValues(input: GraphQLInputType, usual: unknown): unknown[] {
  const type = getNullableType(input);
  const absent = type === input ? [null] : [];
  if (isListType(type)) {
    const [one] = usual as unknown[];
    const many = Array(2000).fill(one);
    const different = String(getNullableType(type.ofType)) === 'String' ? [names] : [];
    return [
      ...absent,
      [],
      many,
      ...different,
      ...oddValues(type.ofType, one).map(value => [value]),
    ];
  }
  if (isInputObjectType(type)) {
    const known = usual as Record<string, unknown>;
    return Object.values(type.getFields()).flatMap(field =>
      oddValues(field.type, known[field.name]).map(value => ({ ...known, [field.name]: value })),
    );
  }
  return [...absent, ...(ODD[String(type)] ?? [])];
}

test('no value of an argument causes an internal error', async () => {
  for (const operation of operations) {
    const [, { args }] = operation;
    const usual = argumentsOf(operation);
    const trials = args.flatMap(({ name, type }) =>
      oddValues(type, usual[name]).map(value => ({ ...usual, [name]: value })),
    );
    for (const values of [usual, ...trials]) {
      db.exec('BEGIN');
      await attempt(userById(nora.id) ?? null, operation, values);
      db.exec('ROLLBACK');
    }
  }
});
