import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { renderWithStore } from '../../components/testing';
import { client } from '../../core/data/client';
import { invalidateAnswers } from '../../core/data/connection';
import { answerTo } from '../../core/data/testing';
import { knowRosasSettings } from '../../core/user/testing';
import { PURCHASES_BY_IDS_QUERY } from '../../products/catalog/productPurchasesCatalog';
import { addToPantry } from '../addToPantry';
import { HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY } from '../catalog/pantryCategoriesCatalog';
import { CREATE_PURCHASES_MUTATION } from '../catalog/purchaseChangesCatalog';
import { PANTRY_OVERVIEW } from '../catalog/purchasesCatalog';
import { getVisibleOptions } from '../selection/productOptionsCards';
import { PurchaseCategoryListContainer } from './PurchaseCategoryListContainer';

const PURCHASES = Array.from({ length: 70 }, (_, place) => ({
  node: { id: String(place + 1), status: 'IN_STOCK' as const, product: { id: `p${place + 1}` } },
}));

let held = PURCHASES;

beforeEach(async () => {
  await client.clearStore();
  held = PURCHASES;
  answerTo(HOUSEHOLD_PURCHASES_FOR_PANTRY_CATEGORY_QUERY).mockImplementation(
    async ({ endCursor, first }) => {
      const start = Number(endCursor ?? 0);
      const end = Math.min(start + Number(first), held.length);
      return {
        householdPurchasesForPantryCategory: {
          edges: held.slice(start, end),
          pageInfo: { endCursor: String(end), hasNextPage: end < held.length },
          totalCount: held.length,
        },
      };
    },
  );
});

answerTo(PURCHASES_BY_IDS_QUERY).mockImplementation(async ({ ids }) => ({
  purchases: { edges: held.filter(({ node }) => ids.includes(node.id)) },
}));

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

test('what a housemate adds after "SELECT ALL" isn’t removed with the rest', async () => {
  const card = await selectAll();
  held = [{ node: { id: '71', status: 'IN_STOCK', product: { id: 'p71' } } }, ...PURCHASES];
  invalidateAnswers();
  await screen.findByText('SELECT ALL');
  expect(card().allSelected).toBe(false);
  expect(card().purchaseIds).toHaveLength(PURCHASES.length);
});

test('what a housemate uses up is no longer selected, nor its product', async () => {
  const card = await selectAll();
  held = PURCHASES.slice(2);
  invalidateAnswers();
  await waitFor(() => expect(card().purchaseIds).toEqual(held.map(({ node }) => node.id)));
  expect(card().ids).toEqual(held.map(({ node }) => node.product.id));
  expect(card().selectedProducts).toHaveLength(held.length);
});

test('what is saved while it is selected stays so, and everything stays selected', async () => {
  const milk = { id: 'p71', productName: 'Milk' };
  const all = { id: '3', name: 'All', isActive: true, isDefault: true };
  answerTo(PANTRY_OVERVIEW.query, { householdPantryCategories: { edges: [{ node: all }] } });
  const saved = Promise.withResolvers<void>();
  answerTo(CREATE_PURCHASES_MUTATION).mockImplementation(async () => {
    await saved.promise;
    return { createPurchases: { added: true, purchases: [{ id: '71', product: milk }] } };
  });
  const card = await selectAll();
  await act(async () => void addToPantry([milk]));
  await fireEvent.press(await screen.findByText('SELECT ALL'));
  expect(card()).toMatchObject({ allSelected: true, purchaseIds: { length: 71 } });

  saved.resolve();
  await waitFor(() => expect(card().purchaseIds).toContain('71'));
  expect(card()).toMatchObject({ allSelected: true, purchaseIds: { length: 71 } });
  expect(card().selectedProducts).toHaveLength(71);
  expect(screen.getAllByRole('checkbox')[0]).toBeChecked();
});

test('the actions for the selected purchases disappear with the list', async () => {
  const card = await selectAll();
  await screen.unmount();
  expect(card()).toBeUndefined();
});
