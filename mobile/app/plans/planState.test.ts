import type { UnknownAction } from 'redux';
import { SCREEN_CHANGED } from '../core/actions/actionTypes';
import { rootReducer } from '../core/store/rootReducer';
import { addPlanOptimisticProduct, getPlanState, removePlanOptimisticProduct } from './planState';

const stateAfter = (...actions: UnknownAction[]) =>
  actions.reduce(rootReducer, rootReducer(undefined, { type: 'START' }));

describe('products on their way into the plan', () => {
  const add = (name: string) =>
    addPlanOptimisticProduct({ product: { id: '42', productName: name } });
  const remove = removePlanOptimisticProduct({ productId: '42' });
  const arrive = { type: SCREEN_CHANGED, payload: { screenName: 'PlanContainer' } };

  test.each([
    ['the first of two stays', [add('first'), add('second')], ['first'], []],
    ['removed and added again', [add('first'), remove, add('again')], ['again'], []],
    ['the plan screen shows the stored plan', [remove, add('x'), arrive], [], []],
    ['without a shown item the deletions stay', [remove, arrive], [], ['optimistic_product_42']],
  ])('%s', (_, actions, shown, deleted) => {
    const plan = getPlanState(stateAfter(...actions));
    expect(plan.optimisticItems.map(({ node }) => node.product.productName)).toEqual(shown);
    expect(Object.keys(plan.optimisticDeletedItemIds)).toEqual(deleted);
  });
});
