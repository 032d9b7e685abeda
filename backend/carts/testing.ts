import assert from 'node:assert/strict';
import { run } from '../core/database/database.ts';
import { ask, idOf, signIn } from '../core/testing/testing.ts';

export const [nora, sam, grace] = await Promise.all([
  signIn('Nora'),
  signIn('Sam'),
  signIn('Grace'),
]);

export type Line = {
  id: string;
  price: number;
  quantity: number;
  inTheCart: boolean;
  swapped: boolean;
  uncertain: boolean;
  allergens: string[];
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

export async function readCarts(token = nora) {
  const { data } = await ask<{ shoppingCarts: { edges: { node: Cart }[] } }>(
    token,
    `{ shoppingCarts { edges { node {
      id totalPrice store { id name } storeLocation { id city }
      shoppingcartitemSet { edges { node {
        id price quantity inTheCart swapped uncertain allergens product { id productName }
        shoppingCartItemShoppingListItems { edges { node { id } } } } } }
    } } } }`,
  );
  return data.shoppingCarts.edges.map(({ node }) => ({
    ...node,
    lines: node.shoppingcartitemSet.edges.map(edge => edge.node),
  }));
}

export async function krogers() {
  const carts = await readCarts();
  const cart = carts.find(({ store }) => store.name === 'Kroger');
  assert.ok(cart);
  return cart;
}

export async function change(field: string, token = nora) {
  const { data, errors } = await ask<Record<string, { success: boolean; message: string | null }>>(
    token,
    `mutation { ${field} { success message } }`,
  );
  return data ? Object.values(data)[0] : { success: false, message: errors?.[0].message };
}

export const milk = idOf('products', 'productName', 'Whole Milk');

/** Call this before each test: there is only milk on the list. */
export async function listMilk() {
  for (const table of ['shoppingListItems', 'listRecipes', 'carts', 'purchases']) {
    run(`DELETE FROM ${table}`);
  }
  await change('locationMutation(zipCode: "97214")');
  await change(`addProductsToShoppingList(productIds: [${milk}])`);
}

export const namesOf = (lines: Line[]) => lines.map(({ product }) => product.productName);
