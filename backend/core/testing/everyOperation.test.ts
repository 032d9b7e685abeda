import assert from 'node:assert/strict';
import { test } from 'node:test';
import { userById } from '../../accounts/accounts.ts';
import { db } from '../database/database.ts';
import type { Resolvers } from '../graphql/resolvers.ts';
import { assembleSchema } from '../graphql/schema.ts';
import { argumentsOf, attempt, operations } from './testingEveryOperation.ts';
import { nora } from './testingNora.ts';

const SOCIAL_NETWORK = 'Apple and Facebook sign this.';
const MAILED_CODE = 'The code is only known from a mail.';

/** What is refused, or has nothing to return, and why that can’t be helped. */
const WITHOUT_SUCCESS: Record<string, string> = {
  socialNetwork: 'Nora signs in with her password.',
  invoiceToReview: 'Nothing is returned while a photo of a receipt is being read.',
  promptUpdatePantry: 'Nora keeps her pantry up to date.',
  accessToken: 'Only the retailers’ sites give it.',
  checkHouseholdInviteCodeMutation: 'Her code is “private”, and real ones have no “I”.',
  appleLogin: SOCIAL_NETWORK,
  facebookLogin: SOCIAL_NETWORK,
  associateAccountWithApple: SOCIAL_NETWORK,
  associateAccountWithFacebook: SOCIAL_NETWORK,
  passwordResetCodeRequest: MAILED_CODE,
  createProductFromImages: 'It takes seconds to read a photo.',
  importRecipe: 'It reads a page of another web site.',
};

/** These are sent, but the back end knows them by itself, or does the same without them. */
const UNREAD = [
  'addManualShoppingCartItem.price',
  'addProductsToShoppingList.productIds',
  'addSponsoredProductToShoppingList.productImageUrl',
  'availablePlans.myPlans',
  'checkForNewPurchasesMutation.storeConnectionId',
  'collectionItems.currentTimeOfDayContext',
  'createStoreConnectionMutation.nativeWebviewConnected',
  'dynamicLinkClickMutation.rawUrl',
  'findStoreLocationsByZipCode.skipSaveLocation',
  'getProductPictureUploadUrl.position',
  'getReceiptUploadUrlMutation.position',
  'getRecipeFromImageUploadUrlMutation.position',
  'getRecipePictureUploadUrl.position',
  'getScanProductUploadUrlMutation.position',
  'locationMutation.createCartsSync',
  'planCategoryCollections.cursor',
  'planCategoryCollections.offset',
  'saveRecipeByImageMutation.fastImport',
  'saveWebViewStoreResponsesMutation.appState',
  'saveWebViewStoreResponsesMutation.appVersion',
  'saveWebViewStoreResponsesMutation.storeId',
  'shoppingListForPlan.useTemplate',
  'storeSearchCollection.storeId',
  'swapShoppingCartMissingItem.price',
  'swapShoppingCartMissingItem.retailerOfferid',
  'updatePurchase.availableQuantity',
];

/** `context.changeTime` and the tables of the devices contain these. */
const OF_EVERY_CHANGE = ['madeSecondsAgo', 'deviceUuid'];

/** The arguments that resolvers have read, such as "plan.id". */
const read = new Set<string>();

type Resolve = (row: unknown, given: object, ...others: unknown[]) => unknown;

/** Returns the same resolvers, and notes what they read. */
const watched = (fields: object) =>
  Object.fromEntries(
    Object.entries(fields).map(([field, resolve]: [string, Resolve]) => {
      const get = (given: object, name: string) => {
        read.add(`${field}.${name}`);
        return Reflect.get(given, name);
      };
      const resolveWatched: Resolve = (row, given, ...others) =>
        resolve(row, new Proxy(given, { get } as ProxyHandler<object>), ...others);
      return [field, resolveWatched];
    }),
  );

const watchedSchema = await assembleSchema(all =>
  all.map(
    ({ Query = {}, Mutation = {}, ...types }): Resolvers => ({
      ...types,
      Query: watched(Query),
      Mutation: watched(Mutation),
    }),
  ),
);

/**
 * Returns the message of an answer that says that nothing was done, and "nothing" for an empty one.
 */
function refusalIn(answer: unknown) {
  if (answer === null) return 'nothing';
  const { success, ok, message, ...others } = Object(answer);
  const isDone = success ?? ok ?? (!message || Object.values(others).some(value => value !== null));
  return isDone ? undefined : String(message);
}

test('Nora succeeds with every operation, so that other tests try all that it does', async () => {
  const refused: string[] = [];
  const ignored: string[] = [];
  for (const operation of operations) {
    const [, { name }] = operation;
    db.exec('BEGIN');
    const user = userById(nora.id) ?? null;
    const given = argumentsOf(operation);
    const { answer, refusals } = await attempt(user, operation, given, undefined, watchedSchema);
    db.exec('ROLLBACK');
    const refusal = refusals[0] ?? refusalIn(JSON.parse(answer)[name]);
    if (!refusal === name in WITHOUT_SUCCESS) refused.push(`${name}: ${refusal ?? 'succeeds'}`);
    const unread = Object.keys(given).filter(argument => !read.has(`${name}.${argument}`));
    ignored.push(
      ...unread
        .filter(argument => !OF_EVERY_CHANGE.includes(argument))
        .map(argument => `${name}.${argument}`),
    );
  }
  assert.deepEqual(
    refused,
    [],
    'Give ARGUMENTS in testingNora.ts values with which these succeed, or write into WITHOUT_SUCCESS why they can’t',
  );
  assert.deepEqual(
    ignored.sort(),
    UNREAD,
    'What people send is lost without a word: let the resolver use these arguments, or add them to UNREAD',
  );
});
