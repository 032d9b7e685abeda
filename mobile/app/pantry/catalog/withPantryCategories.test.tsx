import { ApolloProvider } from '@apollo/client/react';
import { act, render } from '@testing-library/react-native';
import { client } from '../../core/graphql/client';
import { settled } from '../../core/store/testing';
import { knownPurchase, listedPurchase, ONLY_PAGE } from '../testing';
import { HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY } from './pantryCategoriesCatalog';
import { withHouseholdPurchasesForPantryCategory } from './withPantryCategories';

const List = withHouseholdPurchasesForPantryCategory(() => null);

const later = () =>
  act(async () => {
    await jest.advanceTimersByTimeAsync(2000);
    await settled();
  });

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('an open category is read again when it holds more or less, but not for what was only used up', async () => {
  const asked = jest.spyOn(global, 'fetch').mockRejectedValue(new TypeError('offline'));
  const show = (pantryCount: number) => (
    <ApolloProvider client={client}>
      <List categoryId="7" pantryCount={pantryCount} />
    </ApolloProvider>
  );
  client.writeQuery({
    query: HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY,
    variables: { categoryId: '7' },
    data: {
      householdPurchasesForPantryCategory: {
        edges: ['1', '2', '3'].map(id => ({ node: listedPurchase(id) })),
        pageInfo: ONLY_PAGE,
        totalCount: 3,
      },
    },
  });
  const view = await render(show(3));
  await later();
  asked.mockClear();

  await view.rerender(show(2));
  knownPurchase('1', { status: 'CONSUMED' });
  await later();
  expect(asked).not.toHaveBeenCalled();

  await view.rerender(show(3));
  await later();
  expect(asked).toHaveBeenCalledTimes(1);
});
