import type { UnknownAction } from 'redux';
import {
  addPlanOptimisticProduct,
  addProcessedOrderIdsForStoreConnection,
  addUnprocessedOrderIdsForStoreConnection,
  clearProcessedOrderIdsForStoreConnection,
  closeAdditionalModal,
  closeModal,
  disableSelectProductsIntroModal,
  loadingCarts,
  lockShowcaseModal,
  openAdditionalModal,
  openModal,
  openOptionsModal,
  openProductOptionsCardSingleton,
  openShowcaseModal,
  removePlanOptimisticProduct,
  selectProductsIntroModalVisible,
  updatedHouseholdCoreIngredients,
  updatedShoppingCarts,
} from '../../actions';
import { SCREEN_CHANGED, SCREEN_CHANGED_BACK } from '../../actions/actionTypes';
import { client } from '../../graphql/client';
import { rootReducer } from '../rootReducer';

const stateAfter = (...actions: UnknownAction[]) =>
  actions.reduce(rootReducer, rootReducer(undefined, { type: 'START' }));

const screenChanged = (type: string, screenName: string) => ({ type, payload: { screenName } });

describe('modals', () => {
  const openOnes = (...actions: UnknownAction[]) => {
    const { modal } = stateAfter(...actions);
    return {
      main: modal.modalVisible && modal.content,
      additional: modal.additionalModals.map(({ content }) => content),
      options: modal.optionsModal.modalVisible && modal.optionsModal.content,
      tour: modal.showcaseModal.modalVisible && modal.showcaseModal.content,
      locked: modal.showcaseModal.lockVisible,
    };
  };
  const closed = { main: false, additional: [], options: false, tour: false, locked: false };
  const main = openModal({ content: 'main' });
  const first = openAdditionalModal({ id: 'a', content: 'first' });
  const again = openAdditionalModal({ id: 'a', content: 'again' });
  const nameless = openAdditionalModal({ content: 'nameless' });
  const options = openOptionsModal({ content: 'options' });
  const tour = openShowcaseModal({ content: 'tour' });
  const lock = lockShowcaseModal();

  test.each([
    [
      'one id closes all that carry it',
      [main, first, again, nameless, closeAdditionalModal('a')],
      { main: 'main', additional: ['nameless'] },
    ],
    [
      'without an id all additional ones close',
      [main, first, nameless, closeAdditionalModal()],
      { main: 'main' },
    ],
    [
      'with none open the main one closes, the tour stays',
      [main, tour, lock, closeAdditionalModal()],
      { tour: 'tour', locked: true },
    ],
    [
      'closing the main one closes all but the tour',
      [tour, options, tour, first, closeModal()],
      { tour: 'tour' },
    ],
    [
      'the options sheet takes the place of everything',
      [main, first, tour, lock, options],
      { options: 'options' },
    ],
    [
      'the main modal replaces the options sheet only',
      [first, options, first, main],
      { main: 'main', additional: ['first'] },
    ],
  ])('%s', (_, actions, open) => {
    expect(openOnes(...actions)).toEqual({ ...closed, ...open });
  });
});

test('a product card closes on the way to another screen, not on the way back', () => {
  const card = openProductOptionsCardSingleton({ options: { color: 'green' } });
  const cardsAfter = (type: string) =>
    stateAfter(card, screenChanged(type, 'ProductContainer')).productOptionsCards.visibleOptions;
  expect(cardsAfter(SCREEN_CHANGED)).toEqual({});
  expect(cardsAfter(SCREEN_CHANGED_BACK)).toEqual({
    singleton: { id: 'singleton', color: 'green' },
  });
});

test('a disabled intro stays as it is', () => {
  const { onboardingProps } = stateAfter(
    disableSelectProductsIntroModal(true),
    selectProductsIntroModalVisible(true),
  );
  expect(onboardingProps.selectProductsIntroModalVisible).toBe(false);
});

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
    expect(stateAfter(began, loadingCarts(message)).shopping.loadingCartIds).toEqual(expected);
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
    const { shopping } = stateAfter(carts);
    expect(shopping.defaultCartIngredientIds).toEqual({ milk: true, oat: true });
    expect(shopping.hash).not.toBeNull();
  });

  test.each([
    ['the same set in another order', '2', cart('2', 'oat', 'milk')],
    ['another store', '2', cart('1', 'egg')],
    ['no preferred store', undefined, cart('2', 'egg')],
  ])('%s changes nothing', (_, preferred, next) => {
    userPrefers('2');
    const before = stateAfter(updatedShoppingCarts({ shoppingCarts: [cart('2', 'milk', 'oat')] }));
    userPrefers(preferred);
    const { shopping } = rootReducer(before, updatedShoppingCarts({ shoppingCarts: [next] }));
    expect(shopping).toBe(before.shopping);
  });
});

test('orders are fetched once, until all are asked for again', () => {
  const storeConnectionId = '3';
  const found = addUnprocessedOrderIdsForStoreConnection({
    storeConnectionId,
    orderIds: ['a', 'b'],
    orderDetailsArgs: { a: 1, b: 2 },
    hasNextUnprocessedPage: false,
  });
  const processed = addProcessedOrderIdsForStoreConnection({ storeConnectionId, orderIds: ['a'] });
  const again = addUnprocessedOrderIdsForStoreConnection({ storeConnectionId, orderIds: ['a'] });
  const ordersAfter = (...actions: UnknownAction[]) =>
    stateAfter(...actions).store.orderIdsForStoreConnection[storeConnectionId];

  expect(ordersAfter(found, processed, again)).toEqual({
    unprocessedOrderIds: { b: { args: 2 } },
    processedOrderIds: { a: true },
    hasNextUnprocessedPage: false,
  });
  const cleared = clearProcessedOrderIdsForStoreConnection({ storeConnectionId });
  const { unprocessedOrderIds } = ordersAfter(found, processed, cleared, again);
  expect(Object.keys(unprocessedOrderIds ?? {}).sort()).toEqual(['a', 'b']);
});

test('a malformed answer keeps the index of core ingredients, an empty one empties it', () => {
  const answer = (...edges: object[]) =>
    updatedHouseholdCoreIngredients({ householdPurchasesForAllCoreIngredients: { edges } });
  const milk = { node: { ingredient: { id: 'milk' } } };
  const known = stateAfter(answer(milk)).household;
  expect(known.householdCoreIngredientsById).toEqual({ milk });

  const next = (action: UnknownAction) => rootReducer(stateAfter(answer(milk)), action).household;
  expect(next(answer({ node: {} })).householdCoreIngredientsById).toEqual({ milk });
  expect(next(updatedHouseholdCoreIngredients({})).householdCoreIngredientsById).toEqual({ milk });
  expect(next(answer()).householdCoreIngredientsById).toEqual({});
});

describe('products on their way into the plan', () => {
  const add = (name: string) => addPlanOptimisticProduct({ product: { id: '42', name } });
  const remove = removePlanOptimisticProduct({ productId: '42' });
  const arrive = screenChanged(SCREEN_CHANGED, 'PlanContainer');

  test.each([
    ['the first of two stays', [add('first'), add('second')], ['first'], []],
    ['removed and added again', [remove, add('again')], ['again'], []],
    ['the plan screen shows the stored plan', [remove, add('x'), arrive], [], []],
    ['without a shown item the deletions stay', [remove, arrive], [], ['optimistic_product_42']],
  ])('%s', (_, actions, shown, deleted) => {
    const { plan } = stateAfter(...actions);
    expect(plan.optimisticItems.map(({ node }) => node.product.name)).toEqual(shown);
    expect(Object.keys(plan.optimisticDeletedItemIds)).toEqual(deleted);
  });
});
