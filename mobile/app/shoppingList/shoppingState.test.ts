import type { UnknownAction } from 'redux';
import { updatedShoppingCarts } from '../core/actions/cartActions';
import { client } from '../core/data/client';
import { rootReducer } from '../core/store/rootReducer';
import { getShoppingState, loadingCarts } from './shoppingState';

const stateAfter = (...actions: UnknownAction[]) =>
  actions.reduce(rootReducer, rootReducer(undefined, { type: 'START' }));

describe('carts that load', () => {
  const began = loadingCarts({ signature: 5, cartIds: ['7'], loading: true });
  test.each([
    [
      'an older message changes nothing',
      { signature: 3, cartIds: ['7'], loading: false },
      { 7: 5 },
    ],
    ['the same computation ends it', { signature: 5, cartIds: ['7'], loading: false }, {}],
    ['no ids end them all', {}, null],
  ])('%s', (_, message, expected) => {
    expect(getShoppingState(stateAfter(began, loadingCarts(message))).loadingCartIds).toEqual(
      expected,
    );
  });
});

describe("the default cart's ingredients", () => {
  const cart = (storeId: string, ...coreIngredientIdList: string[]) => ({
    node: { store: { id: storeId }, coreIngredientIdList },
  });
  const userPrefers = (storeId?: string) =>
    jest
      .spyOn(client, 'readQuery')
      .mockReturnValue({ me: { household: { preferredStore: storeId && { id: storeId } } } });

  test('follow the cart of the preferred store', () => {
    userPrefers('2');
    const carts = updatedShoppingCarts({
      shoppingCarts: [cart('1', 'egg'), cart('2', 'milk', 'oat')],
    });
    const shopping = getShoppingState(stateAfter(carts));
    expect(shopping.defaultCartIngredientIds).toEqual({ milk: true, oat: true });
    expect(shopping.hash).not.toBeNull();
  });

  test.each([
    ['the same set in another order', cart('2', 'oat', 'milk')],
    ['another store', cart('1', 'egg')],
  ])('%s changes nothing', (_, next) => {
    userPrefers('2');
    const before = stateAfter(updatedShoppingCarts({ shoppingCarts: [cart('2', 'milk', 'oat')] }));
    const after = rootReducer(before, updatedShoppingCarts({ shoppingCarts: [next] }));
    expect(getShoppingState(after)).toBe(getShoppingState(before));
  });

  test('are gone with the preferred store', () => {
    userPrefers('2');
    const before = stateAfter(updatedShoppingCarts({ shoppingCarts: [cart('2', 'milk', 'oat')] }));
    userPrefers(undefined);
    const after = rootReducer(before, updatedShoppingCarts({ shoppingCarts: [] }));
    expect(getShoppingState(after).defaultCartIngredientIds).toEqual({});
  });
});
