import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderWithStore } from '../../components/testing';
import { answerTo } from '../../core/graphql/testing';
import { knowRosasSettings } from '../../core/user/testing';
import { HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY } from '../catalog/pantryCategoriesCatalog';
import { getVisibleOptions } from '../selection/productOptionsCards';
import { PurchaseCategoryListContainer } from './PurchaseCategoryListContainer';

const PURCHASES = Array.from({ length: 70 }, (_, place) => ({
  node: { id: String(place + 1), status: 'IN_STOCK' as const, product: { id: `p${place + 1}` } },
}));

beforeEach(() => {
  answerTo(HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY).mockImplementation(
    async ({ endCursor, first }) => {
      const start = Number(endCursor ?? 0);
      const end = Math.min(start + Number(first), PURCHASES.length);
      return {
        householdPurchasesForPantryCategory: {
          edges: PURCHASES.slice(start, end),
          pageInfo: { endCursor: String(end), hasNextPage: end < PURCHASES.length },
          totalCount: PURCHASES.length,
        },
      };
    },
  );
});

async function selectAll() {
  const store = await renderWithStore(
    <PurchaseCategoryListContainer
      categoryId="3"
      categoryName="Dairy"
      isEditingPantryItems
      onEditPantryItems={() => {}}
      onGone={() => {}}
      onHeaderPressed={() => {}}
    />,
  );
  await fireEvent.press(await screen.findByText('SELECT ALL'));
  await screen.findByText('UNSELECT ALL');
  const card = () => getVisibleOptions(store.getState()).singleton;
  await waitFor(() => expect(card()).toMatchObject({ allSelected: true }));
  return card;
}

test('"SELECT ALL" selects the whole category, not only the loaded pages', async () => {
  const card = await selectAll();
  expect(card().purchaseIds).toEqual(PURCHASES.map(({ node }) => node.id));
  expect(card().selectedProducts).toHaveLength(PURCHASES.length);
});

test('what is selected stays so in another order, in the list and for the actions', async () => {
  const card = await selectAll();
  await act(async () => void knowRosasSettings({ purchaseSortType: 'OLDEST' }));
  await screen.findByText('OLDEST');
  const [first] = await screen.findAllByRole('checkbox', { checked: true });
  await fireEvent.press(first);
  expect(card().purchaseIds).toHaveLength(PURCHASES.length - 1);
  expect(card().selectedProducts).toHaveLength(PURCHASES.length - 1);
});
