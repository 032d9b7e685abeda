import { act, renderHook } from '@testing-library/react-native';
import { signInForEachTest } from '../session/testing';
import { pass } from '../store/testing';
import { ToastService } from '../toast/toastService';
import { change, changeOfDeletion, changeOfList, defineChange, newId } from './change';
import { client } from './client';
import { graphql } from './graphql';
import { knownRecords, recordNow, useRecord } from './read';
import { answerTo, OFFLINE } from './testing';

jest.spyOn(ToastService, 'showSavedLaterToast').mockReturnValue();

const CART = graphql(`
  query cartOfRecords {
    shoppingCart(cartId: 3) {
      id
      shoppingcartitemSet {
        edges {
          node {
            id
            quantity
            product {
              id
              productName
            }
          }
        }
      }
    }
  }
`);
const lineGQL = graphql(`
  fragment lineOfRecords on ShoppingCartItemNode {
    id
    quantity
    inTheCart
    product {
      id
      productName
      productnutrientSet {
        edges {
          node {
            id
          }
        }
      }
    }
  }
`);
const SEND = graphql(
  'mutation sendLine { deleteShoppingCartItem(cartId: "3", itemId: "7") { success } }',
);
const send = answerTo(SEND, { deleteShoppingCartItem: { success: true } });

const cacheIdOf = (id: string) => `ShoppingCartItemNode:${id}`;
const QUANTITY = defineChange<{ id: string; quantity: number }>({
  name: 'quantity for this test',
  recordIds: ({ id }) => [cacheIdOf(id)],
  fields: ({ quantity }) => ({ quantity }),
  send: (_, post) => post(SEND, {}),
});
const REMOVAL = defineChange<string>({
  name: 'removal for this test',
  recordIds: id => [cacheIdOf(id)],
  show: ids => [changeOfDeletion(ids.map(cacheIdOf))],
  send: (_, post) => post(SEND, {}),
});
const ADDITION = defineChange<string>({
  name: 'addition for this test',
  recordIds: id => [cacheIdOf(id)],
  show: ids => [
    changeOfList(CART, cart => ({
      ...cart,
      shoppingcartitemSet: {
        edges: [...cart.shoppingcartitemSet.edges, ...ids.map(id => ({ node: line(id) }))],
      },
    })),
  ],
  send: async (id, post) => ({ ...(await post(SEND, {})), savedIds: { [id]: '9' } }),
});

const line = (id: string) => ({
  __typename: 'ShoppingCartItemNode',
  ...{ id, quantity: 1, product: { id: '5', productName: 'Milk' } },
});

signInForEachTest();

beforeEach(async () => {
  send.mockResolvedValue({ deleteShoppingCartItem: { success: true } });
  const edges = [{ node: line('7') }, { node: line('8') }];
  answerTo(CART, { shoppingCart: { id: '3', shoppingcartitemSet: { edges } } });
  await client.query({ query: CART });
});

test('a record that stands only in a list is followed with unsent changes, also after it has left', async () => {
  const { result } = await renderHook(() => useRecord(lineGQL, '7'));
  expect(result.current).toMatchObject({ quantity: 1, product: { productName: 'Milk' } });
  send.mockRejectedValue(OFFLINE);
  await act(async () => {
    change(QUANTITY, { id: '7', quantity: 4 });
    await pass(0);
  });
  expect(result.current.quantity).toBe(4);
  await act(async () => {
    change(REMOVAL, '7');
  });
  expect(result.current.quantity).toBe(4);
  expect(recordNow(lineGQL, '8').quantity).toBe(1);
  expect(recordNow(lineGQL, 'unknown')).toEqual({});
});

test('a new record has its values under both of its ids', async () => {
  const id = newId();
  change(ADDITION, id);
  expect(recordNow(lineGQL, id).quantity).toBe(1);
  await pass(0);
  change(QUANTITY, { id, quantity: 3 });
  expect(recordNow(lineGQL, id).quantity).toBe(3);
  expect(recordNow(lineGQL, '9').quantity).toBe(3);
});

test('what the device doesn’t know of a record is null, at every depth', () => {
  expect(knownRecords(lineGQL, ['7'])).toEqual([
    {
      ...{ __typename: 'ShoppingCartItemNode', id: '7', quantity: 1, inTheCart: null },
      product: expect.objectContaining({ productName: 'Milk', productnutrientSet: { edges: [] } }),
    },
  ]);
});
