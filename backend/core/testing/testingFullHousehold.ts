import { createUser } from '../../accounts/accounts.ts';
import { addRow, db, run, scalar, transaction } from '../database/database.ts';
import { HOUSEHOLD_LIMITS } from '../database/householdLimits.ts';
import { ARGUMENTS, nora } from './testingNora.ts';

/** A household and its records that hold the most. */
type Places = {
  userId: number;
  householdId: number;
} & Record<
  | 'categoryId'
  | 'collectionId'
  | 'recipeId'
  | 'connectionId'
  | 'planId'
  | 'planToCopyId'
  | 'invoiceId',
  unknown
>;

/** Nora's household is filled where the operations that tests send find it. */
const NORAS = { ...ARGUMENTS, userId: nora.id, householdId: nora.householdId } as Places;

const now = new Date().toISOString();

/** Numbers rows from 0, so that others can refer to them by `idIn`. */
function number(name: string, rows: string) {
  db.exec(`DROP TABLE IF EXISTS temp.${name};
    CREATE TEMP TABLE ${name} (number INTEGER PRIMARY KEY, id INTEGER NOT NULL);
    INSERT INTO ${name} SELECT row_number() OVER () - 1, id FROM (${rows})`);
}

/** Selects the id that belongs to a number. After the last one, it begins again. */
const idIn = (name: string, i = 'i') =>
  `(SELECT id FROM ${name} WHERE number = (${i}) % (SELECT count(*) FROM ${name}))`;

/**
 * Adds rows with these values. In them, `i` is 0 for the first row, 1 for the second, and so on.
 */
function add(table: string, rows: number, values: Record<string, string | number>) {
  if (rows < 1) return;
  run(
    `WITH RECURSIVE numbers(i) AS (SELECT 0 UNION ALL SELECT i + 1 FROM numbers WHERE i + 1 < ?)
     INSERT OR IGNORE INTO ${table} (${Object.keys(values)}) SELECT ${Object.values(values)} FROM numbers`,
    Math.floor(rows),
  );
}

/** Fills a household up to this part of each limit. */
export function fillHousehold(part = 1, places = NORAS) {
  const { userId, householdId, categoryId, collectionId, recipeId, connectionId } = places;
  const { planId, planToCopyId, invoiceId } = places;
  const rows = (table: string, path: string) => {
    const limit = Object(HOUSEHOLD_LIMITS[table])[path];
    return Math.floor(limit.most * part);
  };
  /** How many more rows a household can have that has some already. */
  const missing = (table: string, path: string, have: string) =>
    rows(table, path) - Number(scalar(`SELECT count(*) FROM ${table} WHERE ${have}`));

  const time = `'${now}'`;
  const ofHousehold = `householdId = ${householdId}`;
  const ofUser = `userId = ${userId}`;

  transaction(() => {
    number('foods', 'SELECT id FROM coreIngredients');
    number('shops', 'SELECT id FROM stores');
    number('shopsWithCarts', 'SELECT id FROM stores WHERE shoppingCartEnabled');
    number('otherProducts', 'SELECT id FROM products WHERE publishedById IS NULL');

    add('users', missing('users', 'householdId', ofHousehold), {
      householdId,
      firstName: "'Member ' || i",
      dateJoined: time,
      isRegistered: 1,
    });

    add('formerAddresses', missing('formerAddresses', 'userId', ofUser), {
      userId,
      email: "'former' || i || '@larderix.example'",
      secretHash: `i || ' ${userId}'`,
      asksForPassword: 0,
      expiresAt: 0,
    });
    add('deliveryAddresses', missing('deliveryAddresses', 'userId', ofUser), {
      userId,
      ...Object.fromEntries(
        ['addressLine1', 'addressLine2', 'city', 'state', 'zipCode', 'instructions'].map(name => [
          name,
          "''",
        ]),
      ),
    });

    add('products', missing('products', 'publishedById.householdId', `publishedById = ${userId}`), {
      productName:
        "(SELECT name FROM coreIngredients WHERE id = (i * 7) % 900 + 1) || ' No. ' || i",
      coreIngredientId: idIn('foods', 'i * 7'),
      categoryId: `(SELECT defaultCategoryId FROM coreIngredients WHERE id = ${idIn('foods', 'i * 7')})`,
      quantityInGramsOrMl: '100 + i % 900',
      price: 'i % 20 + 0.5',
      servings: 4,
      publishedById: userId,
    });
    number('ownProducts', `SELECT id FROM products WHERE publishedById = ${userId}`);

    add('productImages', missing('productImages', 'userId', ofUser), {
      userId,
      productId: idIn('ownProducts'),
      imageFile: "'products/x.webp'",
      position: 'i',
    });

    add('invoices', missing('invoices', 'householdId', ofHousehold), {
      householdId,
      userId,
      storeId: idIn('shops'),
      storeName: "'Corner shop'",
      orderId: "'order ' || i",
      importSource: "'STORE'",
      purchaseDate: `date(${time}, '-' || (i / 20) || ' days')`,
      recordedAt: time,
      reviewed: 1,
    });
    number('ownInvoices', `SELECT id FROM invoices WHERE ${ofHousehold}`);
    add('importedItems', rows('importedItems', 'invoiceId'), {
      invoiceId: Number(invoiceId),
      name: "'item ' || i",
      quantity: 1,
    });

    add('purchases', missing('purchases', 'householdId', ofHousehold), {
      householdId,
      userId,
      productId: idIn('ownProducts'),
      status: "CASE i % 4 WHEN 0 THEN 'CONSUMED' ELSE 'IN_STOCK' END",
      purchasedQuantity: 1,
      price: 'i % 20 + 0.5',
      harvestedName: "'Item ' || i",
      storeId: idIn('shops'),
      storeName: "'Corner shop'",
      invoiceId: idIn('ownInvoices', 'i / 2'),
      purchaseDate: `date(${time}, '-' || (i / 40) || ' days')`,
      recordedAt: time,
      consumedAt: `CASE i % 4 WHEN 0 THEN ${time} END`,
      expirationDate: `date(${time}, (i % 100) || ' days')`,
    });
    number('ownPurchases', `SELECT id FROM purchases WHERE ${ofHousehold}`);

    add('pantryCategories', missing('pantryCategories', 'householdId', ofHousehold), {
      householdId,
      name: "'Shelf ' || i",
      position: 'i + 10',
      updatedAt: time,
    });
    number(
      'shelves',
      `SELECT id FROM pantryCategories WHERE ${ofHousehold} AND id <> ${categoryId}`,
    );
    add('filedPurchases', rows('purchases', 'householdId'), {
      categoryId: Number(categoryId),
      purchaseId: idIn('ownPurchases'),
    });
    // One purchase is in nearly as many categories as it can be.
    add('filedPurchases', 0.92 * rows('filedPurchases', 'purchaseId'), {
      categoryId: idIn('shelves'),
      purchaseId: idIn('ownPurchases', '0'),
    });
    const filed = scalar<number>(
      `SELECT count(*) FROM filedPurchases JOIN pantryCategories ON id = categoryId WHERE ${ofHousehold}`,
    ) as number;
    add('filedPurchases', rows('filedPurchases', 'categoryId.householdId') - filed, {
      categoryId: idIn('shelves', 'i / (SELECT count(*) FROM ownPurchases)'),
      purchaseId: idIn('ownPurchases'),
    });

    add('recipes', missing('recipes', 'publishedById.householdId', `publishedById = ${userId}`), {
      title: "'Dish No. ' || i",
      courseId: 'i % 5 + 1',
      cuisineId: 'i % 5 + 1',
      servings: 4,
      published: 1,
      publishedById: userId,
      ingredientCount: 12,
      directionCount: 5,
    });
    number('ownRecipes', `SELECT id FROM recipes WHERE publishedById = ${userId}`);
    const line = {
      position: 'i',
      rawIngredientString: `'2 cups ' || (SELECT name FROM coreIngredients WHERE id = ${idIn('foods', 'i * 7')})`,
      baseIngredient: `(SELECT name FROM coreIngredients WHERE id = ${idIn('foods', 'i * 7')})`,
      unit: "'cup'",
      quantity: 2,
      grams: 200,
      coreIngredientId: idIn('foods', 'i * 7'),
    };
    add('recipeIngredients', 12 * rows('recipes', 'publishedById.householdId'), {
      recipeId: idIn('ownRecipes', 'i / 12'),
      ...line,
    });
    const id = Number(recipeId);
    const ofRecipe = `recipeId = ${id}`;
    add('recipeIngredients', missing('recipeIngredients', 'recipeId', ofRecipe), {
      recipeId: id,
      ...line,
    });
    number('lines', `SELECT id FROM recipeIngredients WHERE ${ofRecipe}`);
    add('recipeDirections', missing('recipeDirections', 'recipeId', ofRecipe), {
      recipeId: id,
      position: 'i',
      rawDirectionString: "'Stir step ' || i || ' until it is done'",
    });
    number('directions', `SELECT id FROM recipeDirections WHERE ${ofRecipe}`);
    add('directionIngredients', rows('directionIngredients', 'directionId.recipeId'), {
      directionId: idIn('directions', 'i / 10'),
      recipeIngredientId: idIn('lines'),
    });
    add('recipeImages', missing('recipeImages', 'recipeId', ofRecipe), {
      recipeId: id,
      imageFile: "'recipes/x.webp'",
      position: 'i',
    });
    add('cookingTips', missing('cookingTips', 'recipeId', ofRecipe), {
      recipeId: id,
      question: "'Why ' || i",
      answer: "'Because'",
    });
    add('recipeCollections', missing('recipeCollections', 'householdId', ofHousehold), {
      householdId,
      name: "'Collection ' || i",
      position: 'i + 10',
      updatedAt: time,
    });
    number(
      'collections',
      `SELECT id FROM recipeCollections WHERE ${ofHousehold} AND id <> ${collectionId}`,
    );
    add('collectedRecipes', rows('recipes', 'publishedById.householdId'), {
      collectionId: Number(collectionId),
      recipeId: idIn('ownRecipes'),
    });
    const collected = scalar<number>(
      `SELECT count(*) FROM collectedRecipes JOIN recipeCollections AS c ON c.id = collectionId WHERE ${ofHousehold}`,
    ) as number;
    add('collectedRecipes', rows('collectedRecipes', 'collectionId.householdId') - collected, {
      collectionId: idIn('collections', 'i / (SELECT count(*) FROM ownRecipes)'),
      recipeId: idIn('ownRecipes'),
    });
    add('cookedRecipes', missing('cookedRecipes', 'userId', ofUser), {
      userId,
      recipeId: idIn('ownRecipes'),
      confirmed: 1,
      prompted: 1,
      recordedAt: time,
    });
    add('viewedRecipes', rows('viewedRecipes', 'userId'), {
      userId,
      recipeId: idIn('ownRecipes'),
      viewedAt: time,
    });

    add('plans', missing('plans', 'householdId', ofHousehold), {
      householdId,
      userId,
      currentState: "'PAST'",
      name: "'Week ' || i",
      completedAt: time,
    });
    number('plansOfHousehold', `SELECT id FROM plans WHERE ${ofHousehold}`);
    const meal = {
      planCategoryId: 'i % 3 + 1',
      scheduledDays: "'[' || (i % 7) || ']'",
      status: "'PLANNING'",
      updatedAt: time,
    };
    for (const plan of [planId, planToCopyId]) {
      add('planItems', missing('planItems', 'planId', `planId = ${plan}`), {
        planId: Number(plan),
        // Every other meal is the long recipe.
        recipeId: `CASE i % 20 WHEN 0 THEN ${id} ELSE ${idIn('ownRecipes')} END`,
        ...meal,
      });
    }
    const planned = scalar<number>(
      `SELECT count(*) FROM planItems JOIN plans ON plans.id = planId WHERE ${ofHousehold}`,
    ) as number;
    add('planItems', rows('planItems', 'planId.householdId') - planned, {
      planId: `(SELECT id FROM plansOfHousehold WHERE id NOT IN (${planId}, ${planToCopyId}) AND number >= i % (SELECT count(*) FROM plansOfHousehold) LIMIT 1)`,
      recipeId: idIn('ownRecipes'),
      ...meal,
    });
    add('plans', missing('plans', 'templateOf', `templateOf = ${userId}`), {
      userId,
      currentState: "'TEMPLATE'",
      name: "'Template ' || i",
    });
    number('templates', `SELECT id FROM plans WHERE templateOf = ${userId}`);
    add('planItems', rows('planItems', 'planId.templateOf'), {
      planId: idIn('templates'),
      recipeId: idIn('ownRecipes'),
      ...meal,
    });

    add('listRecipes', missing('listRecipes', 'householdId', ofHousehold), {
      householdId,
      recipeId: idIn('ownRecipes'),
    });
    const items = missing('shoppingListItems', 'householdId', ofHousehold);
    const item = { householdId, userId, title: "'Item ' || i", quantity: 1, createdAt: time };
    number(
      'wantedLines',
      `SELECT recipeIngredients.id FROM recipeIngredients JOIN ownRecipes ON ownRecipes.id = recipeId
       ORDER BY recipeId = ${id} DESC, recipeId LIMIT ${Math.floor(items / 2)}`,
    );
    add('shoppingListItems', items / 2, {
      ...item,
      itemType: "'RECIPE'",
      recipeIngredientId: idIn('wantedLines'),
      recipeId: `(SELECT recipeId FROM recipeIngredients WHERE id = ${idIn('wantedLines')})`,
      ingredientId: `(SELECT coreIngredientId FROM recipeIngredients WHERE id = ${idIn('wantedLines')})`,
    });
    add('shoppingListItems', missing('shoppingListItems', 'householdId', ofHousehold), {
      ...item,
      itemType: "'PRODUCT'",
      productId: idIn('ownProducts'),
    });
    number('list', `SELECT id FROM shoppingListItems WHERE ${ofHousehold}`);
    number('meals', `SELECT id FROM planItems WHERE planId = ${planId}`);
    add('shoppingTrips', missing('shoppingTrips', 'householdId', ofHousehold), {
      householdId,
      storeId: idIn('shops'),
      confirmed: 1,
      answeredAt: time,
    });
    add('carts', 100, { householdId, storeId: idIn('shopsWithCarts') });
    number('baskets', `SELECT id FROM carts WHERE ${ofHousehold}`);
    run(
      `INSERT OR IGNORE INTO cartLines (cartId, itemId, productId, quantity, neededThen)
       SELECT baskets.id, list.id, ${idIn('otherProducts', 'list.number')}, 2, 1
       FROM baskets CROSS JOIN list`,
    );
    add('searches', missing('searches', 'userId', ofUser), {
      userId,
      searchType: "'PRODUCT'",
      searchTerm: "'search ' || i",
    });
    add('barcodeScans', missing('barcodeScans', 'userId', ofUser), {
      userId,
      scanType: "'PANTRY'",
      scannedUpc: 'i',
      purchaseId: idIn('ownPurchases'),
    });
    add('storeConnections', 1000, {
      householdId,
      userId,
      storeId: idIn('shops'),
      credentialsStatus: "'VERIFIED'",
      connectionCreated: time,
    });
    add('connectedDevices', rows('connectedDevices', 'connectionId'), {
      connectionId: Number(connectionId),
      deviceUuid: 'i',
      credentialsStatus: "'VERIFIED'",
    });
    add('ratings', missing('ratings', 'userId', ofUser), {
      userId,
      subjectType: "'RECIPE'",
      subjectId: '1000 + i',
      ratingScore: 4,
      recordedAt: time,
    });
    number('ratingsOfUser', `SELECT id FROM ratings WHERE ${ofUser}`);
    add('ratingLikes', rows('ratingLikes', 'userId'), { userId, ratingId: idIn('ratingsOfUser') });
    add('sharedProducts', missing('sharedProducts', 'userId', ofUser), {
      userId,
      productId: idIn('ownProducts'),
    });
    add('favoriteProducts', missing('favoriteProducts', 'userId', ofUser), {
      userId,
      productId: idIn('ownProducts'),
    });
    add('sharedPlans', rows('sharedPlans', 'userId'), {
      userId,
      planId: idIn('plansOfHousehold'),
    });
    add('favoritePlans', missing('favoritePlans', 'userId', ofUser), {
      userId,
      planId: idIn('plansOfHousehold'),
    });
  });
}

/** Fills the household of somebody who has nothing to do with Nora. */
export function fillStrangersHousehold(part = 1) {
  const { id: userId, householdId } = createUser({ firstName: 'Stranger', isRegistered: 1 });
  const updatedAt = now;
  const plan = (currentState: string) => addRow('plans', { householdId, userId, currentState });
  const storeId = scalar<number>('SELECT max(id) FROM stores') as number;
  fillHousehold(part, {
    userId,
    householdId,
    categoryId: addRow('pantryCategories', { householdId, name: 'Shelf', updatedAt }),
    collectionId: addRow('recipeCollections', { householdId, name: 'Collection', updatedAt }),
    recipeId: addRow('recipes', { title: 'Dish', publishedById: userId }),
    connectionId: addRow('storeConnections', {
      householdId,
      userId,
      storeId,
      credentialsStatus: 'VERIFIED',
      connectionCreated: now,
    }),
    planId: plan('CURRENT'),
    planToCopyId: plan('PAST'),
    invoiceId: addRow('invoices', {
      householdId,
      userId,
      storeName: 'Shop',
      importSource: 'STORE',
      recordedAt: now,
    }),
  });
}
