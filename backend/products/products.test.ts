import assert from 'node:assert/strict';
import { test } from 'node:test';
import { userByEmail } from '../accounts/accounts.ts';
import { recordSearch } from '../accounts/searches.ts';
import { newsOf } from '../core/changes/changes.ts';
import { count, scalar } from '../core/database/database.ts';
import { contextOf, type User } from '../core/graphql/context.ts';
import type { Area } from '../core/graphql/contract.d.ts';
import { address, ask, change, idOf, moveIn, newGuest, signIn } from '../core/testing/testing.ts';
import { HEADERS } from '../schema/headers.ts';
import { create, openLink, type Product, productById, share } from './testing.ts';

const [nora, sam, grace] = await Promise.all([signIn('Nora'), signIn('Sam'), signIn('Grace')]);

async function found(token: string, search: string) {
  const { data } = await ask<{ allProducts: { edges: { node: Product }[] } }>(
    token,
    `{ allProducts(${search}) { edges { node { productName } } } }`,
  );
  return data.allProducts.edges.map(({ node }) => node.productName);
}

test('products are found by the beginnings of words, the plainest name first', async () => {
  assert.deepEqual((await found(nora, 'searchTerm: "mil"')).slice(0, 3), [
    'Milk',
    'Millet',
    'Milk Powder',
  ]);
  assert.equal((await found(nora, 'searchTerm: "choc mi"'))[0], 'Chocolate Milk');
  assert.deepEqual(
    await found(nora, `searchTerm: "${'chôc mï'.normalize('NFD')}"`),
    await found(nora, 'searchTerm: "choc mi"'),
  );
  assert.equal((await found(nora, 'searchTerm: "tomatos"'))[0], 'Tomatoes');
  assert.deepEqual(
    await found(nora, 'searchTerm: "chese"'),
    await found(nora, 'searchTerm: "cheese"'),
  );
  assert.deepEqual(await found(nora, 'searchTerm: "matches"'), []);
  assert.deepEqual(await found(nora, 'searchTerm: "bean and cheese"'), ['Bean & Cheese Burritos']);
  assert.deepEqual(await found(nora, 'searchTerm: "%\\" OR 1"'), []);
  assert.deepEqual(await found(nora, 'searchTerm: "🥛"'), [], 'not everything');
  assert.ok((await found(nora, 'searchTerm: "ORG OAT MILK 64OZ"')).includes('Oat Milk'));
  const cheese = await found(nora, 'activeProductSubcategoryFilters: ["Cheese"]');
  const dairy = await found(nora, 'activeProductCategoryFilters: ["Dairy"]');
  assert.ok(cheese.length > 0 && cheese.length < dairy.length);
  assert.ok((await found(nora, 'activeProductCategoryFilters: ["common"]')).includes('Eggs'));
});

test('the food that a search names comes first, whatever else is called so', async () => {
  const firstFor = async (text: string) => (await found(nora, `searchTerm: "${text}"`))[0];
  for (const [text, product] of [
    ['white rice', 'Rice'],
    ['yoghurt', 'Yogurt'],
    ['oatmeal', 'Oats'],
    ['crisps', 'Potato Chips'],
    ['strawberrys', 'Strawberries'],
    ['papertowels', 'Double Roll Paper Towels'],
    ['rice flour', 'Rice Flour'],
  ]) {
    assert.equal(await firstFor(text), product);
  }
  assert.deepEqual((await found(nora, 'searchTerm: "milk"')).slice(0, 2), ['Milk', 'Whole Milk']);
});

test('an unfinished or odd word finds what people mean by it, and nothing that only sounds so', async () => {
  for (const [text, includes, lacks] of [
    ['mil', 'Whole Milk', ['Whole Wheat Bread', 'Breast Milk', 'Steak']],
    ['but', 'Peanut Butter', ['Strawberry Jam', 'Lettuce']],
    ['courg', 'Zucchini', []],
    ['sats', 'Mandarins', []],
    ['bre', 'Bread', ['Breast Milk']],
    ['breast', 'Breast Milk', []],
    ['m&m’s', 'Candy', ['Mangoes', 'Salsa']],
    ['M&M', 'Candy', ['Mangoes', 'Salsa']],
    ['reese’s', 'Candy', ['Salsa']],
  ] as const) {
    const names = await found(nora, `searchTerm: "${text}"`);
    assert.ok(names.includes(includes), `${text}: ${names}`);
    for (const other of lacks) assert.ok(!names.includes(other), `${text}: ${other}`);
  }
});

test('recent searches are listed once each, the newest first, whatever a device reads again by itself', async () => {
  for (const term of ['Rice', 'beans', 'rice']) await found(grace, `searchTerm: "${term}"`);
  const again = '{ allProducts(searchTerm: "beans") { totalCount } }';
  await ask(grace, again, {}, { [HEADERS.isRefresh]: 'true' });
  const { data } = await ask<{ recentSearches: { edges: { node: { searchTerm: string } }[] } }>(
    grace,
    '{ recentSearches(searchType: "PRODUCT") { edges { node { searchTerm } } } }',
  );
  assert.deepEqual(
    data.recentSearches.edges.map(({ node }) => node.searchTerm),
    ['rice', 'beans'],
  );
});

test('a text that no product is called like finds the food that it is about', async () => {
  assert.equal((await found(nora, 'searchTerm: "frozen leeks"'))[0], 'Leeks');
  assert.equal((await found(nora, 'searchTerm: "brocoli"'))[0], 'Broccoli');
  assert.deepEqual(await found(nora, 'searchTerm: "frozen leeks", userFavorites: true'), []);
  assert.deepEqual(await found(nora, 'searchTerm: "dog food"'), []);
});

test('a new product gets its size, its food, its category and the picture of its food', async () => {
  const details = 'brand: "Home", weight: 2, unit: "pound", createPurchase: true';
  const soup = await create(nora, `productName: " Moonwort Soup ", ${details}`);
  assert.equal(soup.productName, 'Moonwort Soup');
  assert.equal(Math.round(soup.quantityInGramsOrMl ?? 0), 907);
  assert.equal(soup.defaultUnit?.name, 'pound');
  assert.equal(soup.coreIngredient?.name, 'soup');
  assert.equal(soup.category.parent.name, 'Meal');
  assert.match(soup.largeImageFile ?? '', /^default_product_images\//);
  const picture = await fetch(`${address}/static/${soup.largeImageFile}`);
  assert.equal(picture.headers.get('content-type'), 'image/webp');
  assert.match(picture.headers.get('cache-control') ?? '', /immutable/);

  const unknown = await create(nora, 'productName: "Milk Frother", unit: "Null"');
  assert.deepEqual([unknown.coreIngredient, unknown.defaultUnit], [null, null]);
  assert.equal(unknown.category.parent.name, 'Other');

  const { data } = await ask<{ purchaseByProductId: { id: string } }>(
    nora,
    `{ purchaseByProductId(productId: ${soup.id}) { id } }`,
  );
  assert.ok(data.purchaseByProductId);
  assert.deepEqual(await found(nora, 'searchTerm: "moonwort"'), ['Moonwort Soup']);
  assert.deepEqual(await found(grace, 'searchTerm: "moonwort"'), [], 'a homemade soup is no news');
});

test('what nobody can eat is not offered for a meal', async () => {
  for (const name of ['Chicken Cat Food', 'Chicken Soup']) {
    await create(nora, `productName: "${name}", createPurchase: true`);
  }
  type Meal = { edges: { node: { product: { productName: string } } }[] };
  const meals = [1, 2, 3, 4].map(
    id => `meal${id}: planCategoryPastPurchases(planCategoryId: ${id}, first: 50) {
      edges { node { product { productName } } } }`,
  );
  const { data } = await ask<Record<string, Meal>>(nora, `{ ${meals.join(' ')} }`);
  const offered = Object.values(data).flatMap(({ edges }) =>
    edges.map(({ node }) => node.product.productName),
  );
  assert.ok(offered.includes('Chicken Soup'));
  assert.ok(!offered.includes('Chicken Cat Food'));
});

test('only its creator can change a product, but whoever has an unknown one can choose its food', async () => {
  const { id } = await create(nora, 'productName: "Beet Surprise", weight: 1, unit: "liter"');
  const edit = (token: string, what: string) =>
    change(token, `editProductDetails(productId: ${id}, ${what}) { success message }`);

  assert.equal((await edit(grace, 'productName: "Mine"')).message, 'Product not found');
  await share(nora, id);
  assert.equal((await edit(grace, 'productName: "Mine"')).success, false);
  assert.equal((await edit(nora, 'productName: "Beet Soup"')).success, true);
  assert.equal((await productById(nora, id))?.quantityInGramsOrMl, 1000, 'the size stays');
  await edit(nora, 'productName: "Beet Soup", weight: 2');
  assert.equal((await productById(nora, id))?.quantityInGramsOrMl, 2000, 'two of the same unit');

  const { data } = await ask<{
    allIngredients: {
      edges: { node: { id: string; name: string; defaultCategory: { id: string } } }[];
    };
  }>(nora, '{ allIngredients { edges { node { id name defaultCategory { id } } } } }');
  const soup = data.allIngredients.edges.find(({ node }) => node.name === 'soup')?.node;
  const kind = `categoryId: ${soup?.defaultCategory.id}`;
  const isSoup = `productName: "Beet Soup", ${kind}, coreIngredientId: ${soup?.id}`;
  assert.equal((await edit(grace, isSoup)).success, false, 'it is another household’s own');
  await edit(sam, isSoup);
  await edit(sam, `productName: "Beet Soup", ${kind}, coreIngredientId: null`);
  assert.equal((await productById(nora, id))?.coreIngredient?.name, 'soup', 'a known match stays');
  const milk = data.allIngredients.edges.find(({ node }) => node.name === 'milk')?.node;
  const match = `productName: "Beet Soup", coreIngredientId: ${milk?.id}`;
  assert.equal((await edit(sam, match)).success, false, 'a match serves all of them');
  assert.equal((await edit(nora, match)).success, true);
  const soap = idOf('productCategories', 'name', 'Household Cleaners');
  await edit(nora, `productName: "Beet Soup", categoryId: ${soap}`);
  assert.equal((await productById(nora, id))?.coreIngredient, null, 'what cleans is no food');
  for (const unknown of ['categoryId: 99999', 'coreIngredientId: "x"', 'weight: -1']) {
    assert.equal((await edit(nora, `productName: "Beet Soup", ${unknown}`)).success, false);
  }

  const remove = (token: string) => change(token, `deleteProduct(productId: ${id}) { success }`);
  assert.equal((await remove(grace)).success, false);
  assert.equal((await remove(nora)).success, true);
  assert.equal(await productById(nora, id), null);
});

test('a product that its creator deletes is kept for other households that use it', async () => {
  const { id } = await create(nora, 'productName: "Spruce Syrup", createPurchase: true');
  await openLink(grace, await share(nora, id));
  await change(grace, `createPurchase(productId: ${id}) { message }`);
  assert.equal((await change(nora, `deleteProduct(productId: ${id}) { success }`)).success, true);
  assert.deepEqual(await found(nora, 'searchTerm: "spruce"'), []);
  assert.deepEqual(await found(grace, 'searchTerm: "spruce"'), ['Spruce Syrup']);
});

test('a product that a housemate has just deleted isn’t said to be in the pantry or on the list', async () => {
  const { id } = await create(nora, 'productName: "Quince Paste"');
  await change(nora, `deleteProduct(productId: ${id}) { success }`);
  for (const adding of [
    `createPurchases(productIds: [${id}]) { message }`,
    `addProductsToShoppingList(productIds: [${id}]) { message }`,
  ]) {
    const { message } = await change(sam, adding).catch((refusal: Error) => refusal);
    assert.equal(message, 'Product not found');
  }
});

test('a product belongs to the household after its creator has left', async () => {
  const guest = await newGuest();
  await moveIn(guest, nora);
  const { id } = await create(guest, 'productName: "Medlar Paste", createPurchase: true');
  await change(guest, 'leaveHouseholdMutation { message }');
  const rename = `editProductDetails(productId: ${id}, productName: "Mine") { success }`;
  assert.equal((await change(guest, rename)).success, false);
  assert.deepEqual(await found(nora, 'searchTerm: "medlar"'), ['Medlar Paste']);
});

test('what a former member has made, or got by a link, stays in the plan of the others', async () => {
  const [host, guest] = await Promise.all([newGuest(), newGuest()]);
  await moveIn(guest, host);
  const { id } = await create(guest, 'productName: "Sorb Crumble"');
  const given = await create(grace, 'productName: "Sorb Sauce"');
  await openLink(guest, await share(grace, given.id));
  for (const planned of [id, given.id]) {
    await change(host, `addCollectionItemToPlan(productId: ${planned}) { success }`);
  }
  await change(guest, 'leaveHouseholdMutation { message }');
  const { data: seen } = await ask<{
    plan: { planitemSet: { edges: { node: { product: { productName: string } } }[] } };
  }>(host, '{ plan { planitemSet { edges { node { product { productName } } } } } }');
  assert.deepEqual(
    seen.plan.planitemSet.edges.map(({ node }) => node.product.productName),
    ['Sorb Crumble', 'Sorb Sauce'],
  );
  const rename = `editProductDetails(productId: ${id}, productName: "Mine") { success }`;
  assert.equal((await change(guest, rename)).success, true, 'it is still theirs');
});

test('a device reads a product again after its household has renamed it', async () => {
  const { id } = await create(nora, 'productName: "Quince Chutney"');
  const { extensions } = await ask(sam, `{ product(id: ${id}) { productName } }`);
  const { number, areas } = extensions.age;
  await change(nora, `editProductDetails(productId: ${id}, productName: "Relish") { success }`);
  const { changes } = newsOf(userByEmail('sam@larderix.example')?.householdId ?? 0);
  assert.ok(areas.some(area => changes[area as Area] > number));
});

test('products of a deleted account are kept for those who use them, and stay private', async () => {
  const guest = await newGuest();
  const shared = await create(guest, 'productName: "Sloe Jelly"');
  await create(guest, 'productName: "Sloe Salve", createPurchase: true');
  await openLink(nora, await share(guest, shared.id));
  await change(nora, `createPurchase(productId: ${shared.id}) { message }`);
  await change(guest, 'deleteAccountMutation { success }');

  assert.deepEqual(await found(nora, 'searchTerm: "sloe"'), ['Sloe Jelly']);
  assert.deepEqual(await found(grace, 'searchTerm: "sloe"'), []);
  const { data } = await ask<{ purchaseByProductId: { id: string } | null }>(
    nora,
    `{ purchaseByProductId(productId: ${shared.id}) { id } }`,
  );
  assert.ok(data.purchaseByProductId);
});

test('a product of a deleted account stays in the plan and among the favourites of others', async () => {
  const guest = await newGuest();
  const { id } = await create(guest, 'productName: "Sorb Cider"');
  for (const other of [nora, grace]) await openLink(other, await share(guest, id));
  await change(nora, `addCollectionItemToPlan(productId: ${id}, quantity: 1) { success }`);
  await change(grace, `favoriteProductMutation(productId: ${id}) { product { id } }`);
  await change(guest, 'deleteAccountMutation { success }');
  assert.equal(count('FROM planItems WHERE productId = ?', id), 1);
  assert.equal(count('FROM favoriteProducts WHERE productId = ?', id), 1);
});

test('the same mutation adds a favourite and removes it', async () => {
  const toggle = () => change(nora, 'favoriteProductMutation(productId: 1) { product { id } }');
  const favourites = () => found(nora, 'userFavorites: true');
  await toggle();
  assert.equal((await favourites()).length, 1);
  await toggle();
  assert.equal((await favourites()).length, 0);
});

test('the foods that recipes and shops use most are suggested first', async () => {
  const { data } = await ask<{ allIngredients: { edges: { node: { name: string } }[] } }>(
    nora,
    '{ allIngredients { edges { node { name } } } }',
  );
  const names = data.allIngredients.edges.map(({ node }) => node.name);
  const isBefore = (one: string, other: string) => names.indexOf(one) < names.indexOf(other);
  assert.ok(isBefore('oat milk', 'breast milk'));
  assert.ok(isBefore('tomatoes', 'asafoetida'));
});

test('a shelf begins with what most kitchens have, and searches of each kind are kept apart', async () => {
  const shelf = async (category: string) => {
    const { data } = await ask<{ allProducts: { edges: { node: { productName: string } }[] } }>(
      nora,
      `{ allProducts(first: 12, activeProductCategoryFilters: ["${category}"]) {
           edges { node { productName } } } }`,
    );
    return data.allProducts.edges.map(({ node }) => node.productName);
  };
  const [produce, dairy] = [await shelf('Produce'), await shelf('Dairy')];
  assert.ok(produce.includes('Tomatoes') && dairy.includes('Milk'), `${produce} ${dairy}`);

  const context = contextOf(userByEmail('nora@larderix.example') as User);
  recordSearch(context, 'PRODUCT', 'tofu');
  for (let place = 0; place < 25; place++) recordSearch(context, 'RECIPE', `soup ${place}`);
  const { data } = await ask<{ recentSearches: { edges: { node: { searchTerm: string } }[] } }>(
    nora,
    '{ recentSearches(searchType: "PRODUCT", first: 1) { edges { node { searchTerm } } } }',
  );
  assert.equal(data.recentSearches.edges[0].node.searchTerm, 'tofu');
});

test('sorts of a food that look different in the shop have pictures of their own', async () => {
  const names = ['Green Apples', 'Whole Milk', 'Reduced Fat Milk', 'Strawberry Yogurt'];
  const pictures = names.map(name =>
    scalar<string>('SELECT largeImageFile AS picture FROM products WHERE productName = ?', name),
  );
  assert.deepEqual(pictures, [
    'foods/green-apples.webp',
    'foods/milk.webp',
    'foods/reduced-fat-milk.webp',
    'foods/strawberry-yogurt.webp',
  ]);
  const { id } = await create(nora, 'productName: "Red Bell Pepper"');
  assert.match((await productById(nora, id))?.largeImageFile ?? '', /red-peppers/);
});
