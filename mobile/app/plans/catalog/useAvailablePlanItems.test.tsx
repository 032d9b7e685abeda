import { ApolloProvider } from '@apollo/client/react';
import { renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';
import { Provider } from 'react-redux';
import { client } from '../../core/data/client';
import { answerTo } from '../../core/data/testing';
import { startFlow } from '../../core/store/testing';
import { planItem, planWith } from '../testing';
import { PLAN_QUERY } from './plansCatalog';
import { useAvailablePlanItems } from './useAvailablePlanItems';

const store = startFlow(function* nothing() {});

const withData = ({ children }: { children: ReactNode }) => (
  <Provider store={store}>
    <ApolloProvider client={client}>{children}</ApolloProvider>
  </Provider>
);

test('a dish that was eaten can be planned again, and a tick stands for the meal ahead', async () => {
  const dish = (id: string, recipeId: string, status: 'PLANNING' | 'CONSUMED') =>
    planItem({ id, status, recipe: { id: recipeId } as never });
  const eaten = [dish('1', 'soup', 'CONSUMED'), dish('3', 'dal', 'CONSUMED')];
  answerTo(PLAN_QUERY, { plan: planWith({}, eaten[0], dish('2', 'dal', 'PLANNING'), eaten[1]) });
  const { result } = await renderHook(useAvailablePlanItems, { wrapper: withData });
  await waitFor(() => expect(result.current.addedRecipeIds.dal?.node.id).toBe('2'));
  expect(result.current.addedRecipeIds.soup).toBeUndefined();
});
