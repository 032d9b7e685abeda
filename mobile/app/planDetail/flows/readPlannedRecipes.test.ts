import { login, logUserOut } from '../../core/actions/sessionActions';
import { answerTo, FAULT, OFFLINE } from '../../core/data/testing';
import { pass, startFlow } from '../../core/store/testing';
import type { PlanItemNode } from '../../plans/catalog/planFields';
import { PLAN_CATEGORIES_QUERY, PLAN_QUERY } from '../../plans/catalog/plansCatalog';
import { planItem, planWith } from '../../plans/testing';
import { RECIPE_QUERY } from '../../recipes/catalog/recipesCatalog';
import { rootPlans } from './planFlows';

jest.useFakeTimers({ doNotFake: ['setImmediate'] });

const planned = (id: string, status: PlanItemNode['status'] = 'PLANNING') =>
  planItem({ id, status, recipe: { id } as PlanItemNode['recipe'] });

test('the recipes of the plan are read one by one once the first screens have loaded', async () => {
  const items = [planned('soup'), planned('eaten', 'CONSUMED'), planned('deleted'), planned('pie')];
  answerTo(PLAN_QUERY, { plan: planWith({}, ...items) });
  const readCategories = answerTo(PLAN_CATEGORIES_QUERY);
  const read = answerTo(RECIPE_QUERY, { recipe: null });
  read.mockRejectedValueOnce(OFFLINE).mockResolvedValueOnce({}).mockRejectedValueOnce(FAULT);
  const ids = () => read.mock.calls.map(([{ id }]) => id);
  const store = startFlow(rootPlans);
  store.dispatch(login());
  await pass(9000);
  expect(ids()).toEqual([]);
  await pass(2000);
  expect(ids()).toEqual(['soup']);
  await pass(70_000);
  expect(ids()).toEqual(['soup', 'soup', 'deleted', 'pie']);
  expect(readCategories).toHaveBeenCalledTimes(1);

  store.dispatch(logUserOut());
  await pass(100_000);
  expect(ids()).toHaveLength(4);
});
