import assert from 'node:assert/strict';
import { beforeEach, test } from 'node:test';
import { userByEmail } from '../accounts/accounts.ts';
import { newsOf } from '../core/changes/changes.ts';
import { all, one, run, scalar } from '../core/database/database.ts';
import type { User } from '../core/graphql/context.ts';
import type { Area } from '../core/graphql/contract.d.ts';
import { ask, signIn } from '../core/testing/testing.ts';
import type { Product } from '../products/tables.ts';
import { replacementsFor } from './choices.ts';
import { withoutAvoided } from './offers.ts';

const [nora, sam, grace] = await Promise.all([signIn('Nora'), signIn('Sam'), signIn('Grace')]);

type Line = {
  id: string;
  price: number;
  quantity: number;
  inTheCart: boolean;
  swapped: boolean;
  uncertain: boolean;
  product: { id: string; productName: string };
  shoppingCartItemShoppingListItems: { edges: { node: { id: string } }[] };
};
type Cart = {
  id: string;
  totalPrice: number;
  store: { id: string; name: string };
  storeLocation: { id: string; city: string } | null;
  shoppingcartitemSet: { edges: { node: Line }[] };
};

async function readCarts(token = nora) {
  const { data } = await ask<{ shoppingCarts: { edges: { node: Cart }[] } }>(
    token,
    `{ shoppingCarts { edges { node {
      id totalPrice store { id name } storeLocation { id city }
      shoppingcartitemSet { edges { node {
        id price quantity inTheCart swapped uncertain product { id productName }
        shoppingCartItemShoppingListItems { edges { node { id } } } } } }
    } } } }`,
  );
  return data.shoppingCarts.edges.map(({ node }) => ({
    ...node,
    lines: node.shoppingcartitemSet.edges.map(edge => edge.node),
  }));
}

async function krogers() {
  const carts = await readCarts();
  const cart = carts.find(({ store }) => store.name === 'Kroger');
  assert.ok(cart);
  return cart;
}

async function change(field: string, token = nora) {
  const { data, errors } = await ask<Record<string, { success: boolean; message: string | null }>>(
    token,
    `mutation { ${field} { success message } }`,
  );
  return data ? Object.values(data)[0] : { success: false, message: errors?.[0].message };
}

const idOf = (table: string, column: string, name: string) =>
  scalar<number>(`SELECT id FROM ${table} WHERE ${column} = ?`, name);
const milk = idOf('products', 'productName', 'Whole Milk');

beforeEach(async () => {
  for (const table of ['shoppingListItems', 'listRecipes', 'carts', 'purchases']) {
    run(`DELETE FROM ${table}`);
  }
  await change('locationMutation(zipCode: "97214")');
  await change(`addProductsToShoppingList(productIds: [${milk}])`);
});

const namesOf = (lines: Line[]) => lines.map(({ product }) => product.productName);

test('each store nearby has a cart with prices, in which items of the same food are one line', async () => {
  await change(
    `addCoreIngredientShoppingListItem(ingredientId: ${idOf('coreIngredients', 'name', 'milk')})`,
  );
  await change(
    `addCoreIngredientShoppingListItem(ingredientId: ${idOf('coreIngredients', 'name', 'eggs')})`,
  );
  await change('addManualStringShoppingListItem(manualString: "dish soap")');
  await change('addManualStringShoppingListItem(manualString: "qwertz")');

  const carts = await readCarts();
  assert.ok(carts.length >= 3);
  assert.equal(new Set(carts.map(({ totalPrice }) => totalPrice)).size, carts.length);
  const { lines, totalPrice } = await krogers();
  const [milkLine] = lines;
  assert.equal(milkLine.shoppingCartItemShoppingListItems.edges.length, 2);
  assert.equal(lines.length, 3);
  assert.deepEqual(namesOf(lines.filter(({ uncertain }) => uncertain)), ['Lemon Dish Soap']);
  const sum = lines.reduce((total, { price }) => total + price, 0);
  assert.equal(totalPrice, Math.round(sum * 100) / 100);

  const { lines: again } = await krogers();
  assert.deepEqual(again, lines);
});

/** What people write, the product and its packages, and whether the user is asked to check it. */
const WISHES = {
  Kroger: [
    ['extra virgin olive oil', 1, 'Extra Virgin Olive Oil', 'sure'],
    ['parmesan cheese', 1, 'Grated Parmesan', 'sure'],
    // Strawberry yogurt is cheaper, but nobody has asked for strawberries.
    ['yogurt', 1, 'Plain Greek Yogurt', 'sure'],
    ['greek yogurt x4', 4, 'Plain Greek Yogurt', 'sure'],
    ['scallions', 1, 'Green Onions', 'sure'],
    ['lemon juice', 1, 'Organic Lemons', 'unsure'],
    ['Dawn dish soap', 1, 'Lemon Dish Soap', 'unsure'],
    ['2 bottles dish soap', 2, 'Lemon Dish Soap', 'unsure'],
    ['coke', 1, 'Craft Cola', 'sure'],
    ['2 cans coke', 2, 'Craft Cola', 'sure'],
    ['strawberries 2', 2, 'Fresh Strawberries', 'sure'],
    ['6 cans coca cola', 6, 'Craft Cola', 'unsure'],
    ['cherry coke', 1, 'Craft Cola', 'unsure'],
    ['diet coke', 0],
    ['unsalted butter', 1, 'Unsalted Butter', 'sure'],
    ['salted butter', 1, 'Unsalted Butter', 'unsure'],
    ['milk (lactose free)', 0],
    ['sugar free cookies', 0],
    ['2% milk', 1, 'Reduced Fat Milk', 'sure'],
    ['skim milk', 1, 'Reduced Fat Milk', 'unsure'],
    ['honeycrisp apples', 1, 'Green Apples', 'unsure'],
    ['cherry tomatoes', 1, 'Cherry Tomatoes', 'sure'],
    ['a dozen eggs', 1, 'Free Range Eggs', 'sure'],
    ['3 lb ground beef', 3, 'Grass Fed Ground Beef', 'sure'],
    // One package holds a six-pack.
    ['6 beers', 1, 'Amber Beer', 'sure'],
    ['decaf coffee', 0],
    ['dish washer tablets', 0],
    ['headache tablets', 0],
    ['black beans 15', 1, 'Black Beans', 'sure'],
    ['2 (15 oz) cans black beans', 2, 'Black Beans', 'sure'],
    ['2 (28 oz) cans black beans', 4, 'Black Beans', 'unsure'],
    ['ground beef 80', 1, 'Grass Fed Ground Beef', 'unsure'],
    ['gluten free pasta', 0],
    ['spaghetti 500g', 1, 'Spaghetti', 'sure'],
    ['toilet paper 12', 1, 'Soft Toilet Paper', 'unsure'],
  ],
  Target: [
    ['2 gallons whole milk', 4, 'Whole Milk', 'sure'],
    ['lactose free milk', 0],
    ['bounty paper towels', 1, 'Double Roll Paper Towels', 'unsure'],
    ['half a pound of ham', 1, 'Sliced Ham', 'sure'],
    ['2 loaves whole wheat bread', 2, 'Whole Wheat Bread', 'sure'],
    ['bread x2', 2, 'Whole Wheat Bread', 'sure'],
  ],
} as const;

test('a typed wish gets its product and as many packages as asked for, or the user is asked to check', async () => {
  for (const [store, wishes] of Object.entries(WISHES)) {
    for (const [text, quantity, ...expected] of wishes) {
      run('DELETE FROM shoppingListItems');
      await change(`addManualStringShoppingListItem(manualString: "${text}")`);
      const cart = (await readCarts()).find(({ store: { name } }) => name === store);
      assert.deepEqual(
        cart?.lines.map(line => [
          line.quantity,
          line.product.productName,
          line.uncertain ? 'unsure' : 'sure',
        ]),
        quantity ? [[quantity, ...expected]] : [],
        text,
      );
    }
  }
});

test('two wishes for the same product are one line with the sum, unless it may be the wrong one', async () => {
  run('DELETE FROM shoppingListItems');
  for (const text of ['coke', '2 craft colas', 'cherry coke', 'garlic']) {
    await change(`addManualStringShoppingListItem(manualString: "${text}")`);
  }
  const quantities = async () =>
    (await krogers()).lines.map(({ product, quantity }) => [product.productName, quantity]);
  assert.deepEqual(await quantities(), [
    ['Garlic Bulbs', 1],
    ['Craft Cola', 1],
    ['Craft Cola', 3],
  ]);
  const { id, lines } = await krogers();
  await change(`editShoppingCartItem(cartId: ${id}, itemId: ${lines[2].id}, quantity: 5)`);
  assert.deepEqual((await quantities())[2], ['Craft Cola', 5]);
  await change(`deleteShoppingCartItem(cartId: ${id}, itemId: ${lines[2].id})`);
  assert.deepEqual(
    (await krogers()).lines.map(({ inTheCart }) => inTheCart),
    [true, true, false],
  );
});

test('a search in a store finds the kinds of a food first, and other products with its name last', async () => {
  const { id } = await krogers();
  const find = async (text: string, filters = '') => {
    const { data } = await ask<{
      shoppingCartSwappableProducts: { edges: { node: { productName: string } }[] };
    }>(
      nora,
      `{ shoppingCartSwappableProducts(cartId: ${id}, searchQuery: "${text}" ${filters}) { edges { node { productName } } } }`,
    );
    return data.shoppingCartSwappableProducts.edges.map(({ node }) => node.productName);
  };
  assert.ok((await find('cheese')).includes('Sharp Cheddar'));
  assert.equal((await find('milk')).at(-1), 'Whole Milk Ricotta');
  assert.deepEqual(await find('qwertz'), []);
  assert.deepEqual(await find('cheddar', 'dietFilters: ["Vegan"]'), []);
  assert.deepEqual(await find('cheddar', 'allergyFilters: ["Milk"]'), []);
  assert.ok((await find('cheddar', 'dietFilters: ["Vegetarian"]')).length > 0);
  // Nobody eats soap.
  assert.deepEqual(await find('dish soap', 'allergyFilters: ["Milk"]'), await find('dish soap'));
});

test('the cart contains more packages if they are smaller than the requested ones', async () => {
  run('UPDATE shoppingListItems SET quantity = 2');
  const { id, lines } = await krogers();
  const half = idOf('products', 'productName', 'Chocolate Milk');
  await change(
    `swapShoppingCartItem(cartId: ${id}, itemId: ${lines[0].id}, productId: ${half}, price: 1)`,
  );
  assert.equal((await krogers()).lines[0].quantity, 4);
});

/** Adds a recipe with these lines to the list. */
async function planToCook(...lines: string[]) {
  const { data } = await ask<{ createRecipe: { recipe: { id: string } } }>(
    nora,
    'mutation { createRecipe(title: "Lunch") { recipe { id } } }',
  );
  const recipe = `recipeId: ${data.createRecipe.recipe.id}`;
  const text = JSON.stringify(lines.join('\n'));
  await change(`bulkCreateOrUpdateRecipeIngredient(${recipe}, rawIngredientListString: ${text})`);
  await change(`addRecipeToShoppingList(${recipe})`);
}

test('recipes get as many packages as they count, or as many as hold what they weigh', async () => {
  for (const [packages, ...lines] of [
    [3, '3 cans black beans, drained'],
    [2, '1 2/3 cans chickpeas'],
    [2, '1 (28 oz) can white beans'],
    [2, '2 (15.5 oz) cans kidney beans'],
    [1, '1 1/2 cups black beans'],
    [2, '2 1/2 cups black beans'],
    [3, '3 heads romaine lettuce'],
    [2, '2 bunches parsley'],
    // The yeast in a jar fills many packets, and a carton of broth two cans.
    [1, '3 packets instant yeast'],
    [1, '2 cans beef broth'],
    [1, '1/2 red onion, sliced', '1/4 onion'],
    [1, '1 egg white', '1 egg yolk'],
  ] as const) {
    run('DELETE FROM shoppingListItems');
    await planToCook(...lines);
    const [cart] = (await readCarts()).filter(one => one.lines.length > 0);
    const quantities = cart.lines.map(({ quantity }) => quantity);
    assert.deepEqual(quantities, [packages], lines.join());
  }
});

test('a little of a dried food replaces much of the fresh one', async () => {
  for (const [line, product, packages] of [
    ['30 cloves garlic', 'Garlic Powder', 1],
    ['2 tablespoons garlic powder', 'Garlic Bulbs', 3],
  ] as const) {
    run('DELETE FROM shoppingListItems');
    await planToCook(line);
    const productId = scalar<number>(
      'SELECT id FROM products WHERE productName = ? AND price NOT NULL',
      product,
    );
    for (const { id, lines } of await readCarts()) {
      const itemId = lines[0]?.id;
      await change(
        `swapShoppingCartItem(cartId: ${id}, itemId: ${itemId}, productId: ${productId}, price: 1)`,
      );
    }
    const swapped = (await readCarts()).flatMap(({ lines }) => lines.filter(one => one.swapped));
    assert.deepEqual([...new Set(swapped.map(({ quantity }) => quantity))], [packages], line);
  }
});

test('the user is asked to check an unusual number of packages, until they choose one', async () => {
  for (const text of ['orange juice x64', '50 lb flour', '20 cans black beans']) {
    run('DELETE FROM shoppingListItems');
    await change(`addManualStringShoppingListItem(manualString: "${text}")`);
    assert.equal((await krogers()).lines[0].uncertain, true, text);
  }
  const { id, lines } = await krogers();
  await change(`editShoppingCartItem(cartId: ${id}, itemId: ${lines[0].id}, quantity: 12)`);
  assert.equal((await krogers()).lines[0].uncertain, false);
});

test('lines that only together buy an unusual number of a product are to be checked, too', async () => {
  run('DELETE FROM shoppingListItems');
  for (const text of ['6 cans black beans', '6 cans organic black beans']) {
    await change(`addManualStringShoppingListItem(manualString: "${text}")`);
  }
  assert.deepEqual(
    (await krogers()).lines.map(({ quantity, uncertain }) => [quantity, uncertain]),
    [
      [6, true],
      [6, true],
    ],
  );
});

test('typed amounts count in the cart', async () => {
  run('DELETE FROM shoppingListItems');
  const eggs = idOf('products', 'productName', 'Free Range Eggs');
  await change(`addProductsToShoppingList(productIds: [${eggs}])`);
  for (const text of ['2 lb ground beef', '3 cartons eggs', 'coffee x2']) {
    await change(`addManualStringShoppingListItem(manualString: "${text}")`);
  }
  // A recipe needs one pound more.
  run(
    `INSERT INTO shoppingListItems
       (householdId, title, itemType, ingredientId, quantity, gramsOrMlOfOne, createdAt)
     SELECT householdId, title, 'RECIPE', ingredientId, 1, gramsOrMlOfOne, createdAt
     FROM shoppingListItems WHERE title = 'ground beef'`,
  );
  const { lines } = await krogers();
  assert.deepEqual(
    lines.map(({ product, quantity }) => [product.productName, quantity]).toSorted(),
    [
      ['Free Range Eggs', 4],
      ['Grass Fed Ground Beef', 3],
      ['Medium Roast Coffee', 2],
    ],
  );
});

test('the preferred store always has a cart, and with an unknown ZIP code it is the only one', async () => {
  assert.equal((await change('locationMutation(zipCode: "00000")')).message, 'ZIP code not found');
  assert.equal((await change('locationMutation(zipCode: "83278")')).success, true);
  run('UPDATE households SET preferredStoreId = NULL');
  assert.deepEqual(await readCarts(), []);
  await change(`setPreferredStore(storeId: ${idOf('stores', 'name', 'Target')})`);
  assert.deepEqual(
    (await readCarts()).map(({ store, lines }) => [store.name, namesOf(lines)]),
    [['Target', ['Whole Milk']]],
  );
  run('UPDATE households SET preferredStoreId = NULL');
});

test('decisions about a line of the cart are kept for as long as its item is on the list', async () => {
  const { id, lines } = await krogers();
  const line = `cartId: ${id}, itemId: ${lines[0].id}`;
  await change(`editShoppingCartItem(${line}, quantity: 3)`);
  const { lines: three } = await krogers();
  assert.equal(three[0].quantity, 3);
  assert.equal(three[0].price, Math.round(lines[0].price * 300) / 100);

  const { data } = await ask<{
    shoppingCartSwappableProducts: { edges: { node: { id: string; price: number } }[] };
  }>(nora, `{ shoppingCartSwappableProducts(${line}) { edges { node { id price } } } }`);
  const [{ node: other }] = data.shoppingCartSwappableProducts.edges;
  await change(`swapShoppingCartItem(${line}, productId: ${other.id}, price: 0.01)`);
  const [swapped] = (await krogers()).lines;
  assert.deepEqual(
    [swapped.swapped, swapped.product.id, swapped.price],
    [true, other.id, Math.round(other.price * 300) / 100],
  );

  await change(`deleteShoppingCartItem(${line})`);
  const removed = await krogers();
  assert.deepEqual([removed.totalPrice, removed.lines[0].inTheCart], [0, false]);
  await change(`addShoppingCartItem(${line})`);
  assert.ok((await krogers()).totalPrice > 0);
  await change(`editShoppingCartItem(${line}, quantity: 2)`);

  await change('checkUncheckShoppingListItems(checked: true, updateAll: true)');
  assert.deepEqual((await krogers()).lines, []);
  assert.equal((await change(`editShoppingCartItem(${line}, quantity: 4)`)).success, false);
  await change('checkUncheckShoppingListItems(checked: false, updateAll: true)');
  const [again] = (await krogers()).lines;
  assert.deepEqual([again.product.id, again.quantity], [other.id, 2]);
});

test('two people who take one more at the same time get two more', async () => {
  const { id, lines } = await krogers();
  const take = (token: string, shown: number) =>
    change(
      `editShoppingCartItem(cartId: ${id}, itemId: ${lines[0].id}, quantity: ${shown + 1}, shownQuantity: ${shown})`,
      token,
    );
  const before = lines[0].quantity;
  for (const token of [nora, sam]) assert.ok((await take(token, before)).success);
  assert.equal((await krogers()).lines[0].quantity, before + 2);
});

test('whoever changes what a housemate has just removed from the cart learns what is in it', async () => {
  const { id, lines } = await krogers();
  const line = `cartId: ${id}, itemId: ${lines[0].id}`;
  await change(`deleteShoppingCartItem(${line})`, sam);
  assert.deepEqual(await change(`editShoppingCartItem(${line}, quantity: 2)`), {
    success: false,
    message: 'This was removed from the cart',
  });
  const other = idOf('products', 'productName', 'Chocolate Milk');
  assert.ok((await change(`swapShoppingCartItem(${line}, productId: ${other}, price: 1)`)).success);
  const [{ inTheCart, product }] = (await krogers()).lines;
  assert.deepEqual([inTheCart, product.productName], [true, 'Chocolate Milk']);
});

test('a food that the store doesn’t have is counted once, however often it is on the list', async () => {
  for (const text of ['halloumi', '2 halloumi', 'qwertz']) {
    await change(`addManualStringShoppingListItem(manualString: "${text}")`);
  }
  const { data } = await ask<{ shoppingCart: { missingItemsCount: number } }>(
    nora,
    `{ shoppingCart(cartId: ${(await krogers()).id}) { missingItemsCount } }`,
  );
  assert.equal(data.shoppingCart.missingItemsCount, 2);
});

test('a decision ends with the wish it was made for', async () => {
  run('DELETE FROM shoppingListItems');
  const add = async () => {
    for (const text of ['rice', 'honey']) {
      await change(`addManualStringShoppingListItem(manualString: "${text}")`);
    }
  };
  await add();
  const { id, lines } = await krogers();
  const [honey, rice] = lines.map(line => `cartId: ${id}, itemId: ${line.id}`);
  await change(`editShoppingCartItem(${rice}, quantity: 4)`);
  await change(`deleteShoppingCartItem(${honey})`);
  await change('checkUncheckShoppingListItems(checked: true, updateAll: true)');
  await add();
  assert.deepEqual(
    (await krogers()).lines.map(({ inTheCart, quantity }) => [inTheCart, quantity]),
    [
      [true, 1],
      [true, 1],
    ],
  );
});

test('a chosen quantity stays until the list needs more', async () => {
  const { id, lines } = await krogers();
  const line = `cartId: ${id}, itemId: ${lines[0].id}`;
  const food = idOf('coreIngredients', 'name', 'milk');
  await change(`addCoreIngredientShoppingListItem(ingredientId: ${food})`);
  run("UPDATE shoppingListItems SET itemType = 'RECIPE' WHERE productId IS NULL");
  const { id: item } = one<{ id: number }>(
    'SELECT * FROM shoppingListItems WHERE productId IS NULL',
  ) as { id: number };
  /** The needed packages, the chosen ones if there is a new choice, and what is in the cart then. */
  const steps = [
    [1, 3, 3, false],
    [2, undefined, 3, false],
    [5, undefined, 5, true],
    // Three packages are at home.
    [5, 2, 2, false],
    [6, undefined, 3, true],
    [1, undefined, 2, false],
  ] as const;
  const { quantityInGramsOrMl: size } = one<{ quantityInGramsOrMl: number }>(
    'SELECT * FROM products WHERE id = ?',
    lines[0].product.id,
  ) as { quantityInGramsOrMl: number };
  for (const [needed, chosen, expected, isUncertain] of steps) {
    run(
      'UPDATE shoppingListItems SET quantity = ?, gramsOrMlOfOne = ? WHERE id = ?',
      needed,
      size,
      item,
    );
    if (chosen) await change(`editShoppingCartItem(${line}, quantity: ${chosen})`);
    const [{ quantity, uncertain }] = (await krogers()).lines;
    assert.deepEqual([quantity, uncertain], [expected, isUncertain], `${needed} needed`);
  }
});

test('devices read the price of a cart again when the list has changed', async () => {
  const { extensions } = await ask(nora, '{ shoppingCarts { edges { node { totalPrice } } } }');
  assert.deepEqual(extensions.age.areas.toSorted(), ['carts', 'list']);
});

test('a product that is added to one cart is also on the list, until it is removed from the cart', async () => {
  const { id } = await krogers();
  const eggs = all<{ id: number }>(
    "SELECT id FROM products WHERE productName = 'Free Range Eggs'",
  )[0].id;
  await change(`addManualShoppingCartItem(cartId: ${id}, productId: ${eggs}, price: 1)`);
  const line = (await krogers()).lines.find(({ product }) => product.id === String(eggs));
  assert.ok(line);
  const item = `cartId: ${id}, itemId: ${line.id}`;
  await change(`editShoppingCartItem(${item}, quantity: 4, increaseSlItemsQuantity: true)`);
  // A phone that had no connection for a minute adds one more.
  const addedEarlier = 'quantity: 2, shownQuantity: 1, madeSecondsAgo: 60, deviceUuid: "phone"';
  await change(`editShoppingCartItem(${item}, ${addedEarlier}, increaseSlItemsQuantity: true)`);
  assert.equal(
    one<{ quantity: number }>('SELECT * FROM shoppingListItems WHERE productId = ?', eggs)
      ?.quantity,
    5,
  );
  // A recipe needs more eggs than the user wants to buy.
  const food = idOf('coreIngredients', 'name', 'eggs') ?? 0;
  await change(`addCoreIngredientShoppingListItem(ingredientId: ${food})`);
  const needed = one<{ id: number }>(
    'SELECT * FROM shoppingListItems WHERE ingredientId = ?',
    food,
  );
  await change(`updateShoppingListItems(itemIds: [${needed?.id}], quantity: 40)`);
  await change(`editShoppingCartItem(${item}, quantity: 1, increaseSlItemsQuantity: true)`);
  const { lines } = await krogers();
  assert.equal(lines.find(({ product }) => product.id === String(eggs))?.quantity, 1);
  await change(`deleteShoppingListItems(itemIds: [${needed?.id}])`);
  await change(`deleteManualShoppingCartItem(${item})`);
  assert.equal(one('SELECT * FROM shoppingListItems WHERE productId = ?', eggs), undefined);
});

test('another branch has its own prices, and one without delivery and pickup is refused', async () => {
  const { id, store, storeLocation } = await krogers();
  const { data } = await ask<{
    storeLocations: { edges: { node: { id: string; hasDelivery: boolean; hasPickup: boolean } }[] };
  }>(
    nora,
    `{ storeLocations(storeId: ${store.id}) { edges { node { id hasDelivery hasPickup } } } }`,
  );
  const branches = data.storeLocations.edges.map(({ node }) => node);
  const closed = branches.find(branch => !branch.hasDelivery && !branch.hasPickup);
  const open = branches.find(branch => branch.hasPickup && branch.id !== storeLocation?.id);
  assert.ok(closed && open);
  const move = (locationId: string) =>
    change(`changeShoppingCartLocation(cartId: ${id}, locationId: ${locationId})`);
  assert.equal((await move(closed.id)).message, "The location doesn't offer delivery or pickup");

  const readShelf = () =>
    ask<{ productsForStoreSearchCollection: { edges: { node: { price: number } }[] } }>(
      sam,
      `{ productsForStoreSearchCollection(cartId: ${id}, storeSearchCollectionId: ${shelf}) {
        edges { node { price } } } }`,
    );
  const shelf = scalar<number>('SELECT categoryId AS id FROM products WHERE id = ?', milk);
  const before = await readShelf();
  assert.equal((await move(open.id)).success, true);
  assert.equal((await krogers()).storeLocation?.id, open.id);
  const { number, areas } = before.extensions.age;
  const { changes } = newsOf(userByEmail('sam@larderix.example')?.householdId ?? 0);
  const isOutdated = areas.some(area => changes[area as Area] > number);
  assert.ok(isOutdated, 'Sam reads the other branch’s prices');
  assert.notDeepEqual((await readShelf()).data, before.data);
});

test('a cart begins at a branch that sells online, and follows the household to another place', async () => {
  const branches = async () =>
    (
      await ask<{
        shoppingCarts: {
          edges: { node: { storeLocation: { name: string; state: string; hasPickup: boolean } } }[];
        };
      }>(nora, '{ shoppingCarts { edges { node { storeLocation { name state hasPickup } } } } }')
    ).data.shoppingCarts.edges.map(({ node }) => node.storeLocation);
  // The Walmart next to this ZIP code sells nothing online.
  await change('locationMutation(zipCode: "10001")');
  assert.ok((await branches()).every(({ hasPickup }) => hasPickup));

  await change('locationMutation(zipCode: "43215")');
  const { id, store } = await krogers();
  const { data } = await ask<{ storeLocations: { edges: { node: { id: string } }[] } }>(
    nora,
    `{ storeLocations(storeId: ${store.id}) { edges { node { id } } } }`,
  );
  for (const { node } of data.storeLocations.edges) {
    await change(`changeShoppingCartLocation(cartId: ${id}, locationId: ${node.id})`);
  }
  assert.ok((await branches()).every(({ name }) => !name.includes('Bank')));
  await change('locationMutation(zipCode: "75201")');
  assert.deepEqual([...new Set((await branches()).map(({ state }) => state))], ['TX']);
});

test('what the household has paid at a store comes before computed prices', async () => {
  const { store, lines } = await krogers();
  run(
    `INSERT INTO purchases (householdId, productId, storeId, price, purchasedQuantity, purchaseDate, recordedAt)
     SELECT householdId, ?, ?, 6.5, 2, datetime(), datetime() FROM users WHERE firstName = 'Nora'`,
    lines[0].product.id,
    store.id,
  );
  assert.equal((await krogers()).lines[0].price, 3.25);
});

test('users can’t read or change the cart of another household', async () => {
  const { id, lines } = await krogers();
  const refusal = await change(
    `deleteShoppingCartItem(cartId: ${id}, itemId: ${lines[0].id})`,
    grace,
  );
  assert.equal(refusal.success, false);
  assert.equal((await krogers()).lines[0].inTheCart, true);
});

test('what a user avoids isn’t offered in the place of something else', async () => {
  const user = userByEmail('nora@larderix.example') as User;
  const offersFor = (productName: string) => {
    const product = one<Product>('SELECT * FROM products WHERE productName = ?', productName);
    return replacementsFor(user, product).map(other => other.productName);
  };
  assert.ok(offersFor('Barista Oat Milk').includes('Whole Milk'));
  await change(
    'questionAnswerMutation(questionText: "Any?", questionKey: "ALLERGENS", answerList: ["Milk"])',
  );
  assert.ok(!offersFor('Barista Oat Milk').includes('Whole Milk'));
  // Somebody else in the household drinks it.
  assert.ok(offersFor('Whole Milk').includes('Reduced Fat Milk'));
  // Some breads contain milk, but this one's label names none.
  const bread = all<Product>("SELECT * FROM products WHERE productName = 'Whole Wheat Bread'");
  assert.equal(withoutAvoided(bread, { allergens: ['Milk'] }).length, bread.length);
  assert.equal(withoutAvoided(bread, { allergens: ['Wheat'] }).length, 0);
});
