import { LOGIN } from '../../core/actions/actionTypes';
import { client } from '../../core/graphql/client';
import { answerTo } from '../../core/graphql/testing';
import { startFlow } from '../../core/store/testing';
import {
  HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY as MATCHES,
  QUERY_CORE_INGREDIENTS,
} from '../../products/catalog/ingredientsCatalog';
import { rootHousehold } from './householdFlows';

test('what a screen has loaded at the start isn’t loaded again', async () => {
  const matches = answerTo(MATCHES);
  const ingredients = answerTo(QUERY_CORE_INGREDIENTS);
  await client.query({ query: MATCHES });

  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  startFlow(rootHousehold).dispatch({ type: LOGIN });
  await jest.advanceTimersByTimeAsync(10_000);
  jest.useRealTimers();
  expect(ingredients).toHaveBeenCalledTimes(1);
  expect(matches).toHaveBeenCalledTimes(1);
});
