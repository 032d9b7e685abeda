import assert from 'node:assert/strict';
import { test } from 'node:test';
import { defaultFieldResolver, isObjectType } from 'graphql';
import { argumentsOf, attempt, operations, schema } from '../testing/testingEveryOperation.ts';
import { nora } from '../testing/testingNora.ts';
import { readResolvers } from './schema.ts';

/** The application selects these fields, but this back end doesn't know their values. */
const ALWAYS_NULL = [
  'FilteredRecipeSetNode.publisherUser',
  'HouseholdNode.newRecipeCount',
  'ProductNode.targetPrice',
  'RecipeNode.fbLikeCount',
  'RecipeNode.pinterestLikeCount',
  'UserNode.currentTimeOfDayContext',
];

const resolved = new Set(
  (await readResolvers()).flatMap(types =>
    Object.entries(types).flatMap(([type, fields]) =>
      Object.keys(fields).map(field => `${type}.${field}`),
    ),
  ),
);

/** Queries have no row. */
const NO_ROW = Object.create(null);
// The rows of `node:sqlite` have no prototype, unlike the objects that resolvers create.
const isFromDatabase = (row: object) => Object.getPrototypeOf(row) === null;

test('every query and mutation has a resolver', () => {
  const names = operations.map(([kind, { name }]) =>
    kind === 'query' ? `Query.${name}` : `Mutation.${name}`,
  );
  assert.deepEqual(
    names.filter(name => !resolved.has(name)),
    [],
    'Add these to the `resolvers.ts` of their feature',
  );
});

/** What housemates see of a user is read together with their household, which has an area. */
const WITHOUT_AREA = ['UserNode', 'SocialProfileNode'];

test('every field of a row has a column or a resolver, and shared rows an area', async () => {
  const ofHouseholds = new Set<string>();
  const filled = new Set<string>();
  const empty = new Set<string>();
  for (const type of Object.values(schema.getTypeMap())) {
    if (!isObjectType(type) || type.name.startsWith('__')) continue;
    for (const field of Object.values(type.getFields())) {
      const name = `${type}.${field.name}`;
      if (resolved.has(name)) continue;
      const { resolve = defaultFieldResolver } = field;
      field.resolve = (row = NO_ROW, ...rest) => {
        if ('householdId' in row) ofHouseholds.add(type.name);
        if (isFromDatabase(row)) (field.name in row ? filled : empty).add(name);
        return resolve(row, ...rest);
      };
    }
  }
  for (const operation of operations) {
    if (operation[0] === 'query') await attempt(nora, operation, argumentsOf(operation));
  }
  assert.deepEqual(
    [...empty.difference(filled)].sort(),
    ALWAYS_NULL,
    'Give these fields a column or a resolver, or nobody ever sees a value',
  );

  const isShared = (name: string) =>
    schema.getType(name)?.astNode?.directives?.some(directive => directive.name.value === 'shared');
  assert.deepEqual(
    [...ofHouseholds].filter(name => !isShared(name) && !WITHOUT_AREA.includes(name)),
    [],
    'Add @shared(in: …) to these types in the schema, so that all devices of a household read them again',
  );
});
