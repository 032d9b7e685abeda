import { act } from '@testing-library/react-native';
import { renderWithStore } from '../../components/common/testing';
import { client } from '../../core/graphql/client';
import { settled } from '../../core/store/testing';
import { listedPurchase, ONLY_PAGE } from '../testing';
import { PURCHASE_QUERY_WITH_FILTER } from './purchasesCatalog';
import { useUpdatePurchase } from './withPurchaseChanges';

const ALL_PURCHASES = { query: PURCHASE_QUERY_WITH_FILTER, variables: {} };

// The lists that are read again afterwards get no answer.
jest.spyOn(global, 'fetch').mockImplementation(async (_, options) => {
  if (!String(options?.body).includes('mutation')) return new Promise(() => {});
  const purchase = {
    __typename: 'PurchaseNode',
    id: '1',
    status: 'IN_STOCK',
    availableQuantity: 2,
  };
  const data = { updatePurchase: { purchase, purchaseList: null, message: null } };
  return new Response(JSON.stringify({ data }), {
    headers: { 'content-type': 'application/json' },
  });
});

let updatePurchase: ReturnType<typeof useUpdatePurchase>;
const Row = () => {
  updatePurchase = useUpdatePurchase();
  return null;
};

test.each([
  ['used up leaves', { status: 'Consumed' }, ['2']],
  ['of which some is left stays in', { availableQuantityFloat: 2 }, ['1', '2']],
])('a purchase %s the list that shows it', async (_, change, remaining) => {
  client.writeQuery({
    ...ALL_PURCHASES,
    data: {
      householdPurchases: {
        edges: ['1', '2'].map(id => ({ node: listedPurchase(id), cursor: id })),
        pageInfo: ONLY_PAGE,
        totalCount: 2,
      },
    },
  });
  await renderWithStore(<Row />);

  await act(() => updatePurchase({ purchaseId: '1', ...change }));
  await settled();
  const { edges } = client.readQuery(ALL_PURCHASES)?.householdPurchases ?? {};
  expect(edges?.map(({ node }) => node.id)).toEqual(remaining);
});
