import { change } from '../core/data/change';
import { client } from '../core/data/client';
import { readNow } from '../core/data/read';
import { answerTo, OFFLINE } from '../core/data/testing';
import { signInForEachTest } from '../core/session/testing';
import { settled } from '../core/store/testing';
import { ToastService } from '../core/toast/toastService';
import { SHOPPING_LIST_QUERY } from '../shoppingList/catalog/shoppingListCatalog';
import {
  CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION,
  DELETE_SHOPPING_LIST_ITEMS_MUTATION,
  UPDATE_SHOPPING_LIST_ITEMS_MUTATION,
} from '../shoppingList/catalog/shoppingListChangesCatalog';
import { LIST_CHANGE } from '../shoppingList/changes/listChange';
import { changeCartItemQuantity } from './cartItemChanges';
import { EDIT_CART_ITEM_MUTATION } from './catalog/cartChangesCatalog';
import { CART_QUERY, CARTS_DETAILS_QUERY, CARTS_QUERY } from './catalog/cartsCatalog';
import './changedCarts';

jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();

const item = (id: string) => ({ id, title: `food ${id}`, quantity: 1, onTheList: true });
const line = (id: string, price: number) => {
  const product = { id: `product ${id}` };
  const listed = { node: { ...item(`item ${id}`), product } };
  const node = { id, price, quantity: 1, inTheCart: true, product };
  return { node: { ...node, shoppingCartItemShoppingListItems: { edges: [listed] } } };
};
const cart = { id: '3', totalPrice: 7 };
const lines = { totalCount: 2, edges: [line('milk', 4), line('eggs', 3)] };

signInForEachTest();

const tick = (name: string, isTicked: boolean) =>
  change(LIST_CHANGE, { kind: 'tick', itemIds: [`item ${name}`], isTicked });

test.each([
  ['ticked', () => tick('milk', true), ['eggs 1'], 3],
  ['ticked by mistake', () => [tick('milk', true), tick('milk', false)], ['milk 1', 'eggs 1'], 7],
  [
    'deleted from the list',
    () => change(LIST_CHANGE, { kind: 'remove', itemIds: ['item eggs'] }),
    ['milk 1'],
    4,
  ],
  [
    'wanted twice',
    () => change(LIST_CHANGE, { kind: 'edit', itemIds: ['item eggs'], edit: { quantity: 2 } }),
    ['milk 1', 'eggs 2'],
    10,
  ],
  [
    'counted in the cart',
    () => changeCartItemQuantity('3', line('milk', 4), { quantity: 3, shownQuantity: 1 }),
    ['milk 3', 'eggs 1'],
    15,
  ],
])('without a connection, a cart follows what was %s', async (_, act, left, total) => {
  answerTo(SHOPPING_LIST_QUERY, {
    shoppingList: {
      shoppinglistitemSet: {
        edges: lines.edges.map(({ node }) => ({ node: item(`item ${node.id}`) })),
      },
    },
  });
  answerTo(CART_QUERY, { shoppingCart: { ...cart, shoppingcartitemSet: lines } });
  // The card was read later, when the list had more.
  const later = { totalPrice: 17, shoppingcartitemSet: { totalCount: 3 } };
  answerTo(CARTS_QUERY, { shoppingCarts: { edges: [{ node: { ...cart, ...later } }] } });
  for (const mutation of [
    CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION,
    DELETE_SHOPPING_LIST_ITEMS_MUTATION,
    UPDATE_SHOPPING_LIST_ITEMS_MUTATION,
    EDIT_CART_ITEM_MUTATION,
  ]) {
    answerTo(mutation as typeof EDIT_CART_ITEM_MUTATION).mockRejectedValue(OFFLINE);
  }
  await readNow(SHOPPING_LIST_QUERY);
  await readNow(CART_QUERY, { cartId: 3 });
  await readNow(CARTS_QUERY);

  act();
  await settled();
  const shown = client.readQuery({ query: CART_QUERY, variables: { cartId: 3 } })?.shoppingCart;
  const [card] = client.readQuery({ query: CARTS_QUERY })?.shoppingCarts.edges ?? [];
  expect(shown?.shoppingcartitemSet.edges.map(({ node }) => `${node.id} ${node.quantity}`)).toEqual(
    left,
  );
  expect([shown?.totalPrice, card.node.totalPrice]).toEqual([total, total + 10]);
  expect(card.node.shoppingcartitemSet.totalCount).toBe(left.length + 1);
});

test('a store’s card also follows the list if only a recipe has read the carts', async () => {
  const shoppingCarts = { edges: [{ node: { ...cart, shoppingcartitemSet: lines } }] };
  answerTo(CARTS_DETAILS_QUERY, { shoppingCarts });
  answerTo(CARTS_QUERY, { shoppingCarts });
  answerTo(CHECK_UNCHECK_SHOPPING_LIST_ITEMS_MUTATION).mockRejectedValue(OFFLINE);
  await readNow(CARTS_DETAILS_QUERY);
  await readNow(CARTS_QUERY);
  tick('milk', true);
  await settled();
  const [card] = client.readQuery({ query: CARTS_QUERY })?.shoppingCarts.edges ?? [];
  expect(card.node.totalPrice).toBe(3);
});
