import { LOGIN } from '../../core/actions/actionTypes';
import { client } from '../../core/data/client';
import { answerTo } from '../../core/data/testing';
import { settled, startFlow } from '../../core/store/testing';
import { ToastService } from '../../core/toast/toastService';
import {
  HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY as MATCHES,
  QUERY_CORE_INGREDIENTS,
} from '../../products/catalog/ingredientsCatalog';
import { MEMBERSHIP_QUERY } from '../catalog/householdCatalog';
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

const belong = (joinedHouseholdAt: string | null, ...members: string[]) =>
  client.writeQuery({
    query: MEMBERSHIP_QUERY,
    data: {
      me: {
        id: '1',
        joinedHouseholdAt,
        household: {
          id: members.join(),
          admin: { id: '2', lastName: 'Fig' },
          users: { edges: members.map(id => ({ node: { id } })) },
        },
      },
    },
  });

test.each([
  ['was removed from the household', '2026-02-02', ['1'], 1],
  ['stays when the others leave', null, ['1'], 0],
  ['leaves as the last one', '2999-02-02', ['1'], 0],
  ['has joined another one', '2026-02-02', ['1', '5'], 0],
])('who %s', async (_, joinedHouseholdAt, members, explanations) => {
  await client.clearStore();
  const told = jest.spyOn(ToastService, 'showToastInModalWithAction').mockReset();
  belong(null, '1', '2');
  startFlow(rootHousehold).dispatch({ type: LOGIN });
  await settled();
  // Another screen has read the new household first.
  belong(null, ...members);
  await settled();
  belong(joinedHouseholdAt, ...members);
  await settled();
  expect(told).toHaveBeenCalledTimes(explanations);
});
