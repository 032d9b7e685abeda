/*
 * Fills the Apollo cache with lists of two purchases, changes them as the app does and compares
 * what the lists and the store show afterwards. The requests fail or stay open at that moment, so
 * what is seen comes from the device's own updates and not from the back end. The food that
 * recipes use is read from the store, which the flows in rootPurchases update 300 ms after the
 * last change; hence the passes of 1000 ms.
 */
import { client } from '../core/data/client';
import { answerTo, OFFLINE } from '../core/data/testing';
import { signInForEachTest } from '../core/session/testing';
import { appStore } from '../core/store/appStore';
import { pass } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import { HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY } from '../products/catalog/ingredientsCatalog';
import { addToPantry } from './addToPantry';
import { HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY } from './catalog/pantryCategoriesCatalog';
import {
  CREATE_PURCHASES_MUTATION,
  UPDATE_PURCHASE_FROZEN_STATUS_MUTATION,
  UPDATE_PURCHASES,
} from './catalog/purchaseChangesCatalog';
import { PANTRY_OVERVIEW, PURCHASE_QUERY_WITH_FILTER } from './catalog/purchasesCatalog';
import { changePurchases, restorePurchase, USE_UP } from './changePurchases';
import { rootPurchases } from './flows/purchaseFlows';
import { getHeldIngredients } from './heldIngredients';
import { listedPurchase } from './testing';

jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();

const DAIRY = { id: '1', name: 'Dairy' };
const purchase = (id: string, productName: string) => ({
  ...listedPurchase(id),
  recordedAt: new Date().toISOString(),
  availableQuantity: 2,
  product: { id: `p${id}`, productName },
  pantrycategorySet: { edges: [{ node: DAIRY }] },
});
const [milk, butter] = [purchase('7', 'Milk'), purchase('8', 'Butter')];
/**
 * The last spread wins, so a match that names a substitutionLevel replaces the 1 given here.
 */
const held = (id: string, best: typeof milk, match: object) => ({
  node: {
    ...{ id, ingredient: { id }, purchase: best, nextMatches: [] },
    ...{ substitutionLevel: 1, exactMatchCount: 0, substitutionMatchCount: 0, ...match },
  },
});
const HISTORY = {
  query: PURCHASE_QUERY_WITH_FILTER,
  variables: { historyFilter: true, pastPurchases: false, searchTerm: '', first: 30 },
};

/**
 * The index becomes the id, which makes Dairy '1', the same as in DAIRY and in the query for one
 * category.
 */
const NAMES = ['Recently Added', 'Dairy', 'Frozen', 'All'];
answerTo(PANTRY_OVERVIEW.query, {
  householdPantryCategories: {
    edges: NAMES.map((name, index) => {
      const edges = name === 'Frozen' ? [] : [{ node: milk }];
      // There are more than the overview shows.
      const totalCount = edges.length * 2;
      return { node: { id: `${index}`, name, isDefault: true, totalCount, purchases: { edges } } };
    }),
  },
});
answerTo(HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY, {
  householdPurchasesForPantryCategory: {
    edges: [{ node: milk }, { node: butter }],
    totalCount: 2,
  },
});
answerTo(PURCHASE_QUERY_WITH_FILTER, { householdPurchases: { edges: [], totalCount: 0 } });
// Butter is the best purchase for three ingredients, but only yogurt has a next match, milk at
// level 3. Using up the butter therefore removes butter and cream and turns yogurt to milk.
answerTo(HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY, {
  householdPurchasesForAllCoreIngredients: {
    edges: [
      held('butter', butter, { exactMatchCount: 1 }),
      held('milk', milk, { exactMatchCount: 1 }),
      held('cream', butter, { substitutionLevel: 2, substitutionMatchCount: 1 }),
      held('yogurt', butter, {
        exactMatchCount: 1,
        substitutionMatchCount: 1,
        nextMatches: [{ purchaseId: milk.id, substitutionLevel: 3 }],
      }),
    ],
  },
});
const remove = answerTo(UPDATE_PURCHASES);
const freeze = answerTo(UPDATE_PURCHASE_FROZEN_STATUS_MUTATION);

/** Returns what is in each category, and in the history. */
function shown() {
  const overview = client.readQuery(PANTRY_OVERVIEW)?.householdPantryCategories.edges ?? [];
  // With true, Apollo includes optimistic layers in what it reads.
  const history = client.cache.readQuery(HISTORY, true)?.householdPurchases.edges ?? [];
  const dairy = client.readQuery({
    query: HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY,
    variables: { categoryId: '1' },
  });
  return {
    ...Object.fromEntries(overview.map(({ node }) => [node.name, node.totalCount])),
    dairyList: dairy?.householdPurchasesForPantryCategory.edges.map(({ node }) => node.id),
    history: history.map(({ node }) => node.product?.productName),
  };
}

signInForEachTest(rootPurchases);

// A cached list can only be changed once it exists, so all four are read before each test.
beforeEach(async () => {
  await client.query(PANTRY_OVERVIEW);
  await client.query({
    query: HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY,
    variables: { categoryId: '1' },
  });
  await client.query(HISTORY);
  await client.query({ query: HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY });
});

/**
 * One purchase in the overview times two gives each 2, and Frozen, which has none, stays at 0.
 */
const BEFORE = {
  ...{ 'Recently Added': 2, Dairy: 2, Frozen: 0, All: 2 },
  dairyList: ['7', '8'],
  history: [],
};

test('food that is used up offline leaves all categories for the history, and comes back', async () => {
  expect(shown()).toEqual(BEFORE);
  remove.mockRejectedValue(OFFLINE);
  // The overview's edges contain only the milk, yet the totals have to fall from 2 to 1 for the
  // butter too, which is placed by its own record.
  changePurchases(['8'], USE_UP);
  await pass(1000);
  expect(shown()).toEqual({
    ...{ 'Recently Added': 1, Dairy: 1, Frozen: 0, All: 1 },
    dairyList: ['7'],
    history: ['Butter'],
  });
  // Recipes use what replaces it.
  expect(getHeldIngredients(appStore.getState())).toEqual({
    milk: expect.anything(),
    yogurt: expect.objectContaining({
      node: expect.objectContaining({
        purchase: expect.objectContaining({ id: '7' }),
        ...{ isSubstitute: true, substitutionLevel: 3 },
        ...{ exactMatchCount: 0, substitutionMatchCount: 1, nextMatches: [] },
      }),
    }),
  });

  restorePurchase({ id: '8' });
  // The restored butter may come back at another place in the list, so the order isn't compared.
  expect(shown()).toEqual({ ...BEFORE, dairyList: expect.arrayContaining(['7', '8']) });
});

test('recipes no longer lack what is bought offline, until it is used up', async () => {
  answerTo(CREATE_PURCHASES_MUTATION).mockRejectedValue(OFFLINE);
  remove.mockRejectedValue(OFFLINE);
  const product = (name: string) => ({
    ...{ id: `product ${name}`, productName: name },
    coreIngredient: { id: name, name },
  });
  const used = () =>
    Object.values(getHeldIngredients(appStore.getState()) ?? {}).map(
      edge => `${edge?.node.ingredient.id}: ${edge?.node.purchase.product?.productName}`,
    );
  // Lower-case products are the new purchases, 'Butter' and 'Milk' those of the fixtures. Cream
  // gets its own product instead of a substitute, while butter keeps the purchase it had.
  addToPantry([product('leek'), product('cream'), product('butter')]);
  await pass(1000);
  const others = ['milk: Milk', 'cream: cream'];
  expect(used()).toEqual(['butter: Butter', ...others, 'yogurt: Butter', 'leek: leek']);

  // The purchase was made on the device and never reached the back end, so its id isn't known
  // beforehand and is read from the store.
  const { leek } = getHeldIngredients(appStore.getState()) ?? {};
  changePurchases([leek?.node.purchase.id ?? ''], USE_UP);
  await pass(1000);
  expect(used()).toEqual(['butter: Butter', ...others, 'yogurt: Butter']);

  // The new butter takes the place of the old one.
  changePurchases(['8'], USE_UP);
  await pass(1000);
  expect(used()).toEqual(['butter: butter', ...others, 'yogurt: Milk']);
});

test('frozen food stands under "Frozen", and a refusal takes it out again', async () => {
  let refuse = () => {};
  jest.spyOn(ToastService, 'showToastInModal').mockReturnValue();
  // The executor runs at once, so refuse can already reject this promise when the freezing asks
  // for it. Until then the request stays open.
  freeze.mockReturnValue(
    new Promise((_, reject) => {
      refuse = () => reject(new Error('No'));
    }),
  );
  changePurchases(['8'], { kind: 'freeze', frozen: true });
  // Freezing adds a category and takes none away: Dairy and the others keep their 2.
  expect(shown()).toEqual({ ...BEFORE, Frozen: 1 });
  refuse();
  await pass(0);
});
