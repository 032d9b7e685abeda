import assert from 'node:assert/strict';
import {
  type DocumentNode,
  execute,
  type GraphQLInputType,
  type GraphQLOutputType,
  getNamedType,
  getNullableType,
  isInputObjectType,
  isListType,
  isObjectType,
  parse,
  validate,
} from 'graphql';
import { userByEmail } from '../accounts/accounts.ts';
import { categoriesOf } from '../pantry/categories.ts';
import { contextOf, type User } from './context.ts';
import { addRow, all, one, run } from './database.ts';
import { assembleSchema } from './schema.ts';
import './testing.ts';

// Used by tests that try every query and mutation, including new ones as soon as they are in the
// schema.

export const schema = await assembleSchema();
export const operations = [
  ...Object.values(schema.getQueryType()?.getFields() ?? {}).map(
    field => ['query', field] as const,
  ),
  ...Object.values(schema.getMutationType()?.getFields() ?? {}).map(
    field => ['mutation', field] as const,
  ),
];

export type Operation = (typeof operations)[number];

/** All texts of her and her household say that they are private. */
export const nora = userByEmail('nora@larderix.example') as User;
const { id: userId, householdId } = nora;

const idIn = (table: string, condition = `householdId = ${householdId}`) =>
  one<{ id: number }>(`SELECT id FROM ${table} WHERE ${condition}`)?.id;

categoriesOf(householdId);
const updatedAt = new Date().toISOString();
addRow('pantryCategories', { householdId, name: 'Private shelf', updatedAt });
run("UPDATE purchases SET harvestedName = 'private' WHERE householdId = ?", householdId);
run("UPDATE invoices SET storeName = 'private' WHERE householdId = ?", householdId);
run("UPDATE storeConnections SET username = 'private' WHERE householdId = ?", householdId);
addRow('deletedOrders', { householdId, storeId: 1, orderId: 'private' });
run("UPDATE shoppingListItems SET title = 'private' WHERE householdId = ?", householdId);
run("UPDATE households SET inviteCode = 'PRIVATE' WHERE id = ?", householdId);
run(
  "UPDATE users SET email = 'private@larderix.example', phoneNumber = 'private' WHERE id = ?",
  userId,
);
run("UPDATE onboardingSteps SET extraData = 'private' WHERE userId = ?", userId);
addRow('searches', { userId, searchType: 'PRODUCT', searchTerm: 'private' });
addRow('recipeFilterSearches', { userId, filters: '{"courseFilters":["private"]}' });
addRow('photosToRead', { userId, channel: 'receiptprogress', paths: '["private"]' });
addRow('barcodeScans', { userId, scanType: 'PANTRY', scannedUpc: 'private' });
addRow('photosToRead', { userId, channel: 'private', paths: '[]' });
addRow('uploads', { userId, name: 'private', ticketExpiresAt: 0 });
addRow('reports', { userId, subject: '{}', detail: 'private', recordedAt: updatedAt });
addRow('devices', { id: 'private', userId, registrationToken: 'private' });
addRow('resetCodes', { userId, codeHash: 'private', expiresAt: 0, triesLeft: 0 });
addRow('questionAnswers', { userId, question: 'ALLERGENS', answerList: '["private"]' });
const recipeId = addRow('recipes', { title: 'private', publishedById: userId });
const recipeIngredientId = addRow('recipeIngredients', {
  recipeId,
  position: 0,
  rawIngredientString: 'private',
});
const recipeDirectionId = addRow('recipeDirections', {
  recipeId,
  position: 0,
  rawDirectionString: 'private',
});
run("UPDATE plans SET name = 'private' WHERE householdId = ? OR userId = ?", householdId, userId);
const collectionId = addRow('recipeCollections', { householdId, name: 'private', updatedAt });
addRow('collectedRecipes', { collectionId, recipeId });
const place = { addressLine1: 'private', addressLine2: '', city: '', state: '', zipCode: '' };
const addressId = addRow('deliveryAddresses', { userId, ...place, instructions: '' });
addRow('cartCustomers', { userId, storeId: 1, customer: 'private' });
const rating = { userId, subjectType: 'PRODUCT', subjectId: 1, recordedAt: updatedAt };

/** These types hold only numbers, or texts that everybody may read. */
const WITHOUT_SECRETS = [
  'carts',
  'cookedRecipes',
  'dislikedIngredients',
  'favoritePlans',
  'favoriteProducts',
  'listRecipes',
  'preferredProducts',
  'productImages',
  'ratingLikes',
  'ratings',
  'shoppingTrips',
  'storeRequests',
  'viewedRecipes',
];

for (const [column, owner] of Object.entries({ householdId, userId })) {
  const tables = all<{ name: string }>(
    `SELECT tables.name FROM sqlite_master AS tables JOIN pragma_table_info(tables.name) AS columns
     WHERE tables.type = 'table' AND columns.name = ?`,
    column,
  );
  for (const { name } of tables) {
    if (WITHOUT_SECRETS.includes(name) || name === 'users') continue;
    const rows = all(`SELECT * FROM ${name} WHERE ${column} = ?`, owner);
    assert.match(
      JSON.stringify(rows),
      /private/i,
      `${name} needs a row of Nora's that says private`,
    );
  }
}

const purchaseId = idIn('purchases');
const categoryId = idIn('pantryCategories', "name = 'Private shelf'");
const invoiceId = idIn('invoices');
const connectionId = idIn('storeConnections');
const productId = idIn('products', `publishedById = ${userId}`);
run("UPDATE products SET productName = 'private', upc = NULL WHERE id = ?", productId);

/**
 * The values of arguments, by their name or by field and name. Wherever possible they belong to
 * Nora's household.
 */
export const ARGUMENTS: Record<string, unknown> = {
  'household.id': householdId,
  id: purchaseId,
  ids: [purchaseId],
  purchaseId,
  purchaseList: [purchaseId],
  invoiceIds: [invoiceId],
  invoiceId,
  'invoice.id': invoiceId,
  'deleteInvoice.id': invoiceId,
  connectionId,
  storeConnectionId: connectionId,
  'deleteStoreConnection.id': connectionId,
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
  recipeId,
  'recipe.id': recipeId,
  relatedRecipeId: recipeId,
  recipeIngredientId,
  recipeIngredientIds: [recipeIngredientId],
  recipeDirectionId,
  orderedRecipeDirectionIds: [recipeDirectionId],
  collectionId,
  collectionItemId: 1,
  idsToSkip: [999],
  recipeCollectionId: collectionId,
  orderedCollectionsIds: [collectionId],
  viewingUserId: String(userId),
  status: 'Consumed',
  expirationDate: 'March 5th, 2031',
  after: '',
  // These don't belong to anybody.
  coreIngredientId: 1,
  coreIngredientIds: [1],
  ingredientIds: [1],
  storeId: 1,
  planId: idIn('plans'),
  'plan.id': idIn('plans'),
  planToCopyId: idIn(
    'plans',
    "currentState = 'PAST' AND householdId = ".concat(String(householdId)),
  ),
  copyingToPlanId: idIn('plans'),
  relatedArticleId: 1,
  planItemId: idIn('planItems', `planId = ${idIn('plans')}`),
  filteredSetId: 1,
  planCategoryId: 1,
  classifiedCourseId: 1,
  classifiedCuisineId: 1,
  ingredientId: 1,
  shoppingCartItemId: 1,
  recipeIngredientIdsToAdd: [1],
  slItemIds: [idIn('shoppingListItems')],
  slItemId: idIn('shoppingListItems'),
  cartId: 1,
  itemId: 1,
  locationId: 1,
  storeLocationId: 1,
  stores: [1],
  messageToUserId: 1,
  session: 'unknown',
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

/** One level more than the application's deepest document has. */
const MOST_LEVELS = 8;

/**
 * Selects all fields down to `MOST_LEVELS`, except types within themselves. Returns nothing for an
 * object without other fields.
 */
function everythingIn(output: GraphQLOutputType, around: string[] = []): string | null {
  const type = getNamedType(output);
  if (!isObjectType(type)) return '';
  if (around.length === MOST_LEVELS || around.includes(type.name)) return null;
  const selected = Object.values(type.getFields()).flatMap(field => {
    const below = everythingIn(field.type, [...around, type.name]);
    return below === null ? [] : `${field.name} ${below}`;
  });
  return selected.length > 0 ? `{ ${selected.join(' ')} }` : null;
}

/** Returns arguments with which Nora would succeed. */
export const argumentsOf = ([, { name: field, args }]: Operation) =>
  Object.fromEntries(args.map(({ name, type }) => [name, valueFor(field, name, type)]));

const documents = new Map<string, DocumentNode>();

/**
 * Returns a document that selects everything. It is parsed only once, because each operation is
 * tried hundreds of times.
 */
function documentFor([kind, field]: Operation, values: Record<string, unknown>) {
  const given = field.args.filter(({ name }) => name in values);
  const key = [field.name, ...given.map(({ name }) => name)].join();
  let document = documents.get(key);
  if (!document) {
    const list = (texts: string[]) => (texts.length > 0 ? `(${texts.join(', ')})` : '');
    document = parse(`${kind} ${list(given.map(({ name, type }) => `$${name}: ${type}`))} {
      ${field.name} ${list(given.map(({ name }) => `${name}: $${name}`))} ${everythingIn(field.type)}
    }`);
    assert.deepEqual(validate(schema, document), []);
    documents.set(key, document);
  }
  return document;
}

/** Returns the answer and the refusals. Any other error fails the test. */
export async function attempt(
  user: User | null,
  operation: Operation,
  values: Record<string, unknown>,
) {
  const { errors = [], data } = await execute({
    schema,
    document: documentFor(operation, values),
    variableValues: values,
    contextValue: contextOf(user),
  });
  for (const { message, extensions } of errors) {
    assert.ok(
      extensions.code,
      `${operation[1].name}(${JSON.stringify(values).slice(0, 200)}): ${message}`,
    );
  }
  return { answer: JSON.stringify(data ?? null), refusals: errors.map(({ message }) => message) };
}
