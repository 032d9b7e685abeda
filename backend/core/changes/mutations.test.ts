import assert from 'node:assert/strict';
import { test } from 'node:test';
import {
  type GraphQLDirective,
  type GraphQLObjectType,
  getDirectiveValues,
  getNamedType,
} from 'graphql';
import { userById } from '../../accounts/accounts.ts';
import { all, column, db, one } from '../database/database.ts';
import { columnsWithPictures } from '../database/pictureColumns.ts';
import type { Context, User } from '../graphql/context.ts';
import type { Resolvers } from '../graphql/resolvers.ts';
import { assembleSchema } from '../graphql/schema.ts';
import { refuse } from '../refusals/errors.ts';
import { ask, change, signIn } from '../testing/testing.ts';
import {
  argumentsOf,
  attempt,
  type Operation,
  operations,
  schema,
} from '../testing/testingEveryOperation.ts';
import { nora, PICTURE } from '../testing/testingNora.ts';
import { newsOf } from './changes.ts';

test('each mutation names the areas that it changes', () => {
  const names = operations
    .filter(([kind, field]) => kind === 'mutation' && !field.astNode?.directives?.length)
    .map(([, { name }]) => name);
  assert.deepEqual(names, [], 'Add @changes(in: …) to these mutations in the schema');
});

/** What happens decides which areas these announce, or only the caller sees the difference. */
const WITHOUT_FIXED_AREAS = [
  'checkHouseholdInviteCodeMutation',
  'addUserToHouseholdMutation',
  'removeUserFromHousehold',
  'leaveHouseholdMutation',
  'cookedRecipeMutation',
  'importRecipe',
  'updateStoreConnectionCredentialsStatusMutation',
];

test('the household’s devices hear of shared data that a mutation returns', () => {
  const areasIn = (directive: string, astNode?: Parameters<typeof getDirectiveValues>[1] | null) =>
    [astNode && getDirectiveValues(schema.getDirective(directive) as GraphQLDirective, astNode)?.in]
      .flat()
      .filter(area => area);
  const silent = operations.flatMap(([kind, { name, type, astNode }]) => {
    if (kind !== 'mutation' || WITHOUT_FIXED_AREAS.includes(name)) return [];
    const payload = getNamedType(type) as GraphQLObjectType;
    return Object.values(payload.getFields())
      .flatMap(field => areasIn('shared', getNamedType(field.type).astNode))
      .filter(area => !areasIn('changes', astNode).includes(area))
      .map(area => `${name}: @changes(in: ${area})`);
  });
  assert.deepEqual(silent, [], 'Write this into the schema');
});

const TOO_LATE = 'Refused after everything was written';

type Resolve = (...given: unknown[]) => unknown;

/** Puts a function around the resolver of each mutation. */
const around = (wrap: (resolve: Resolve, name: string) => Resolve) => (resolvers: Resolvers[]) =>
  resolvers.map(({ Mutation = {}, ...types }) => ({
    ...types,
    Mutation: Object.fromEntries(
      Object.entries(Mutation as Record<string, Resolve>).map(([name, resolve]) => [
        name,
        wrap(resolve, name),
      ]),
    ),
  })) as Resolvers[];

/** Lets each mutation be refused at its very end, unless it waits for something. */
const refusedAtTheEnd = around(resolve => (...given) => {
  const answer = resolve(...given);
  return answer instanceof Promise ? answer : refuse(TOO_LATE);
});

test('a refused change leaves nothing behind and is announced to nobody', async () => {
  const schema = await assembleSchema(refusedAtTheEnd);
  const user = userById(nora.id) as User;
  let refused = 0;
  for (const operation of operations) {
    const [kind, { name }] = operation;
    if (kind !== 'mutation') continue;
    const news = newsOf(user.householdId);
    const written = db.createSession();
    const { answer, refusals } = await attempt(
      user,
      operation,
      argumentsOf(operation),
      name,
      schema,
    );
    if (answer.includes(TOO_LATE) || refusals.includes(TOO_LATE)) {
      refused += 1;
      assert.equal(written.changeset().length, 0, name);
      assert.deepEqual(newsOf(user.householdId), news, name);
    }
    written.close();
  }
  assert.ok(refused > 90);
});

/** The application sends these at once or not at all, so none arrives after a later change. */
const SENT_AT_ONCE = [
  'deleteAccountMutation',
  'saveUserDeliveryAddress',
  'removeUserFromHousehold',
  'leaveHouseholdMutation',
  'setPreferredStore',
  'notificationsEnabledMutation',
  'identifyPurchase',
  'editPurchaseMutation',
  'checkForNewPurchasesMutation',
  'startNextPlan',
  'copyPlanToPlan',
  'syncPlanToSl',
  'copyRecipe',
  'deleteRecipeImport',
  'createRecipe',
  'addRecipeIngredient',
  'editRecipeIngredient',
  'deleteRecipeIngredient',
  'addRecipeDirection',
  'deleteRecipeDirection',
  'linkRecipeIngredientToDirection',
  'removeAllPurchasesMutation',
  'updateProfilePictureUrlMutation',
  'locationMutation',
  'changeShoppingCartLocation',
  'swapShoppingCartMissingItem',
  'markCartAsTransferred',
  'checkoutCartManually',
  'editProductDetails',
  'editProduct',
  'ratingMutation',
  'setStoreConnectionScrapeStatusMutation',
];

const tables = column<string>(
  "SELECT name FROM sqlite_schema WHERE type = 'table' AND sql LIKE '% id INTEGER PRIMARY KEY%'",
);

const rowsById = (ofTables = tables) =>
  new Map(
    ofTables.flatMap(table =>
      all<{ id: number }>(`SELECT * FROM ${table}`).map(
        row => [`${table} ${row.id}`, JSON.stringify(row)] as const,
      ),
    ),
  );

/**
 * Returns arguments with which Nora would succeed. Each text is the address of a picture
 * that she has uploaded.
 */
const argumentsWithPictures = (operation: Operation) =>
  JSON.parse(JSON.stringify(argumentsOf(operation)), (_, value) =>
    value === 'text' ? PICTURE : value,
  );

/**
 * Returns the columns that hold the picture, although nobody has said so. Other texts
 * stay as they were typed.
 */
const columnsThatLoseIt = () =>
  all<{ table: string; column: string }>(
    `SELECT tables.name AS "table", columns.name AS column
     FROM sqlite_schema AS tables JOIN pragma_table_info(tables.name) AS columns
     WHERE tables.type = 'table' AND columns.type = 'TEXT'`,
  )
    .filter(
      ({ table, column }) =>
        !columnsWithPictures().includes(`${table}.${column}`) &&
        one(`SELECT 1 FROM ${table} WHERE ${column} = ?`, new URL(PICTURE).pathname),
    )
    .map(({ table, column }) => `${table}.${column}`);

test('what a mutation stores isn’t overwritten by a late change, and its pictures are kept', async t => {
  // The picture has no file, so it can't be read.
  t.mock.method(console, 'error', () => {});
  const ordered = new Set<string>();
  const noteOrder = around((resolve, name) => (row, given, context, info) => {
    const noted = new Proxy(context as Context, {
      get(target, field) {
        if (field === 'changeTime') ordered.add(name);
        return Reflect.get(target, field);
      },
    });
    return resolve(row, given, noted, info);
  });
  const schema = await assembleSchema(noteOrder);
  const before = rowsById();
  const unordered: string[] = [];
  const losing = new Set<string>();
  for (const operation of operations) {
    const [kind, { name }] = operation;
    if (kind !== 'mutation') continue;
    db.exec('BEGIN');
    const user = userById(nora.id) as User;
    const written = db.createSession();
    await attempt(user, operation, argumentsWithPictures(operation), name, schema);
    for (const column of columnsThatLoseIt()) losing.add(column);
    const changeset = Buffer.from(written.changeset());
    written.close();
    const isExempt = ordered.has(name) || SENT_AT_ONCE.includes(name);
    const after = rowsById(isExempt ? [] : tables.filter(table => changeset.includes(table)));
    db.exec('ROLLBACK');
    if ([...before].some(([id, row]) => row !== (after.get(id) ?? row))) unordered.push(name);
  }
  assert.deepEqual([...losing], [], 'Add keepPicturesIn(…) to the tables.ts of these columns');
  assert.deepEqual(
    unordered,
    [],
    'Let these store only what `acceptChange` accepts for `context.changeTime`, or add them to SENT_AT_ONCE',
  );
});

type Recipe = {
  title: string;
  servings: number;
  recipeingredientSet: { edges: { node: { rawIngredientString: string } }[] };
};

test('a refused edit of a recipe keeps its title, its servings and the order of its ingredients', async () => {
  const sam = await signIn('Sam');
  const { recipe } = await change<{ recipe: { id: string } }>(
    sam,
    'createRecipe(title: "Soup") { recipe { id } }',
  );
  const lines = (text: string) =>
    `bulkCreateOrUpdateRecipeIngredient(recipeId: ${recipe.id}, rawIngredientListString: "${text}")
       { success }`;
  await change(sam, lines('2 carrots\\n1 onion\\n1 l stock'));
  const read = async () =>
    (
      await ask<{ recipe: Recipe }>(
        sam,
        `{ recipe(id: ${recipe.id}) { title servings
             recipeingredientSet { edges { node { rawIngredientString } } } } }`,
      )
    ).data.recipe;
  const before = await read();
  assert.equal(before.recipeingredientSet.edges.length, 3);
  for (const refused of [
    lines(''),
    `editRecipe(recipeId: ${recipe.id}, title: "Stew", servings: 9,
       imageUrls: ["https://elsewhere.example/files/soup"]) { success }`,
  ]) {
    assert.deepEqual({ ...(await change(sam, refused)) }, { success: false });
    assert.deepEqual(await read(), before);
  }
});
