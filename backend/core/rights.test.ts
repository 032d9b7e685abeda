import assert from 'node:assert/strict';
import { test } from 'node:test';
import {
  type GraphQLInputType,
  type GraphQLOutputType,
  getNamedType,
  getNullableType,
  graphql,
  isInputObjectType,
  isListType,
  isNonNullType,
  isObjectType,
} from 'graphql';
import { createUser, userByEmail, userById } from '../accounts/accounts.ts';
import { giveNewHousehold } from '../accounts/households.ts';
import { categoriesOf } from '../pantry/categories.ts';
import { contextOf, type User } from './context.ts';
import { addRow, all, db, one, run } from './database.ts';
import { assembleSchema } from './schema.ts';
import './testing.ts';

// Every query and mutation is tried by somebody who isn't signed in, and by a guest who once lived in
// a household and still knows all of its ids. A new one is tried as soon as it stands in the schema.

const schema = await assembleSchema();
const operations = [
  ...Object.values(schema.getQueryType()?.getFields() ?? {}).map(
    field => ['query', field] as const,
  ),
  ...Object.values(schema.getMutationType()?.getFields() ?? {}).map(
    field => ['mutation', field] as const,
  ),
];

const OPEN_TO_ALL = [
  'me',
  'minVersion',
  'emailTaken',
  'units',
  'loginUser',
  'registerUser',
  'appleLogin',
  'facebookLogin',
  'resetPasswordRequest',
  'passwordResetCodeRequest',
  'resetPassword',
];

/** Whoever is invited is told a household's id, and joins by it. */
const FOR_THE_INVITED = 'addUserToHouseholdMutation';

const nora = userByEmail('nora@larderix.example') as User;
const { id: userId, householdId } = nora;

const idIn = (table: string, condition = `householdId = ${householdId}`) =>
  one<{ id: number }>(`SELECT id FROM ${table} WHERE ${condition}`)?.id;

categoriesOf(householdId);
const updatedAt = new Date().toISOString();
addRow('pantryCategories', { householdId, name: 'Private shelf', updatedAt });
run(
  "UPDATE purchases SET harvestedName = 'private', invoiceId = 1 WHERE householdId = ?",
  householdId,
);
run("UPDATE shoppingListItems SET title = 'private' WHERE householdId = ?", householdId);
run("UPDATE households SET inviteCode = 'PRIVATE' WHERE id = ?", householdId);
run(
  "UPDATE users SET email = 'private@larderix.example', phoneNumber = 'private' WHERE id = ?",
  userId,
);
addRow('searches', { userId, searchType: 'PRODUCT', searchTerm: 'private' });
addRow('questionAnswers', { userId, question: 'ALLERGENS', answerList: '["private"]' });
const place = { addressLine1: 'private', addressLine2: '', city: '', state: '', zipCode: '' };
const addressId = addRow('deliveryAddresses', { userId, ...place, instructions: '' });
const rating = { userId, subjectType: 'PRODUCT', subjectId: 1, recordedAt: updatedAt };

const purchaseId = idIn('purchases');
const categoryId = idIn('pantryCategories', "name = 'Private shelf'");
const productId = idIn('products', `publishedById = ${userId}`);

/** By argument, or by field and argument: what belongs to the household wherever something can. */
const ARGUMENTS: Record<string, unknown> = {
  'household.id': householdId,
  id: purchaseId,
  ids: [purchaseId],
  purchaseId,
  purchaseList: [purchaseId],
  invoiceIds: [1],
  categoryId,
  categoryIds: [categoryId],
  orderedCategoriesIds: [categoryId],
  itemIds: [idIn('shoppingListItems')],
  productId,
  product_Id: productId,
  productIds: [productId],
  products: [productId],
  preferredProductId: productId,
  householdId,
  userId: String(userId),
  socialProfileUserId: userId,
  addressId,
  ratingId: addRow('ratings', rating),
  status: 'Consumed',
  expirationDate: 'March 5th, 2031',
  after: '',
  // These belong to nobody.
  coreIngredientId: 1,
  coreIngredientIds: [1],
  ingredientIds: [1],
  storeId: 1,
  storeConnectionId: 1,
  planId: 1,
  recipeId: 1,
  recipeIngredientId: 1,
  shoppingCartItemId: 1,
  messageToUserId: 1,
};

function valueFor(field: string, name: string, input: GraphQLInputType): unknown {
  const known = ARGUMENTS[`${field}.${name}`] ?? ARGUMENTS[name];
  if (known !== undefined) return known;
  const type = getNullableType(input);
  if (isListType(type)) return [valueFor(field, name, type.ofType)];
  if (isInputObjectType(type)) {
    const fields = Object.values(type.getFields());
    return Object.fromEntries(fields.map(({ name, type }) => [name, valueFor(field, name, type)]));
  }
  assert.notEqual(String(type), 'ID', `ARGUMENTS lacks what ${field}(${name}) may name`);
  return { Int: 1, Float: 1, Boolean: true }[String(type)] ?? 'text';
}

/** Selects all there is, but no type within itself; nothing for an object without anything else. */
function everythingIn(output: GraphQLOutputType, around: string[] = []): string | null {
  const type = getNamedType(output);
  if (!isObjectType(type)) return '';
  if (around.includes(type.name)) return null;
  const selected = Object.values(type.getFields()).flatMap(field => {
    const below = everythingIn(field.type, [...around, type.name]);
    return below === null ? [] : `${field.name} ${below}`;
  });
  return selected.length > 0 ? `{ ${selected.join(' ')} }` : null;
}

async function attempt(
  user: User | null,
  [kind, field]: (typeof operations)[number],
  leftOut: string[] = [],
) {
  const given = field.args.filter(({ name }) => !leftOut.includes(name));
  const list = (texts: string[]) => (texts.length > 0 ? `(${texts.join(', ')})` : '');
  const { errors, data } = await graphql({
    schema,
    source: `${kind} ${list(given.map(({ name, type }) => `$${name}: ${type}`))} {
      ${field.name} ${list(given.map(({ name }) => `${name}: $${name}`))} ${everythingIn(field.type)}
    }`,
    variableValues: Object.fromEntries(
      given.map(({ name, type }) => [name, valueFor(field.name, name, type)]),
    ),
    contextValue: contextOf(user, ''),
  });
  return {
    answer: JSON.stringify(data ?? null),
    errors: (errors ?? []).map(({ message }) => message),
  };
}

function everyRow() {
  const tables = all<{ name: string }>(
    "SELECT name FROM sqlite_master WHERE type = 'table' AND name NOT LIKE 'productWords%' AND name NOT LIKE 'sqlite_%'",
  );
  return new Set(
    tables.flatMap(({ name }) =>
      all(`SELECT * FROM ${name}`).map(row => `${name} ${JSON.stringify(row)}`),
    ),
  );
}

test('who is not signed in gets no answer', async () => {
  for (const operation of operations) {
    const [, { name }] = operation;
    if (OPEN_TO_ALL.includes(name)) continue;
    const { answer, errors } = await attempt(null, operation);
    const isEmpty = answer === `{"${name}":null}` && errors.length === 0;
    if (!isEmpty) assert.deepEqual(errors, ['You must be signed in'], name);
  }
});

test('a former member reads and changes nothing of the household', async () => {
  const before = everyRow();
  const guest = createUser({ householdId, isRegistered: 0 });
  giveNewHousehold(guest, 'deleted');
  const stranger = userById(guest.id) as User;

  for (const operation of operations) {
    const [, { name, args }] = operation;
    if (name === FOR_THE_INVITED) continue;
    const optional = args
      .filter(arg => arg.name in ARGUMENTS && !isNonNullType(arg.type))
      .map(arg => arg.name);
    // One argument may keep another from being looked at.
    for (const leftOut of [[], ...optional.map(one => optional.filter(other => other !== one))]) {
      db.exec('BEGIN');
      const { answer } = await attempt(stranger, operation, leftOut);
      const after = everyRow();
      db.exec('ROLLBACK');
      const what = leftOut.length > 0 ? `${name} without ${leftOut}` : name;
      assert.doesNotMatch(answer, /private/i, what);
      assert.deepEqual([...before.difference(after)], [], what);
      const added = [...after.difference(before)];
      assert.ok(!added.some(row => row.includes(String(householdId))), what);
    }
  }
});
