import { act, fireEvent, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { pass, renderWithStore } from '../../components/testing';
import { client } from '../../core/data/client';
import { answerTo } from '../../core/data/testing';
import { NavigationService } from '../../core/navigation/navigationService';
import { settled } from '../../core/store/testing';
import { THEME_GREEN, WARNING_RED } from '../../core/theme/colors';
import { knowRosa, rosasHousehold } from '../../core/user/testing';
import { splashScreen } from '../../platform/startUp/splashScreen';
import { PANTRY_OVERVIEW } from '../catalog/purchasesCatalog';
import { PurchaseListContainer } from './PurchaseListContainer';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => true,
}));

const readPantry = answerTo(PANTRY_OVERVIEW.query);

const purchases = (category: string, count: number) =>
  Array.from({ length: count }, (_, index) => ({
    node: {
      id: `${category}${index}`,
      status: 'IN_STOCK' as 'IN_STOCK' | 'CONSUMED',
      availableQuantity: 1,
      product: { productName: `${category} ${index}` },
    },
  }));

const category = (name: string, count = 0, isDefault = true) => ({
  node: {
    id: name,
    name,
    isDefault,
    totalCount: count,
    purchases: { edges: purchases(name, count) },
  },
});

async function openPantry(...edges: ReturnType<typeof category>[]) {
  const onOpenCategory = jest.fn();
  client.cache.reset();
  readPantry.mockResolvedValue({ householdPantryCategories: { edges } });
  await renderWithStore(
    <PurchaseListContainer addNewCategory={jest.fn()} onOpenCategory={onOpenCategory} />,
  );
  await act(settled);
  return onOpenCategory;
}

test('an empty default category suggests its products, and any other category opens', async () => {
  const navigate = jest.spyOn(NavigationService, 'navigate').mockReturnValue();
  const onOpenCategory = await openPantry(
    category('Fruits & Vegetables'),
    category('Dairy', 0, false),
  );
  await fireEvent.press(screen.getByText('Fruits & Vegetables'));
  expect(navigate).toHaveBeenCalledWith('CategoryProductsContainer', {
    category: 'Produce',
    pantryCategoryId: 'Fruits & Vegetables',
  });
  await fireEvent.press(screen.getByText('Dairy'));
  expect(onOpenCategory.mock.calls).toMatchObject([[{ node: { name: 'Dairy' } }]]);
});

test.each([
  [10, 10, false],
  [11, 10, true],
])('of %i purchases %i are drawn; the rest a press away: %s', async (count, drawn, hasMore) => {
  await openPantry(category('Dairy', count));
  expect(screen.getAllByLabelText(/^Dairy \d+, /)).toHaveLength(drawn);
  expect(!!screen.queryByText('SEE ALL')).toBe(hasMore);
});

test('used-up food disappears at once, with its category if that is empty then', async () => {
  const [frozen, dairy] = [category('Frozen', 1), category('Dairy', 2)];
  for (const { node } of [frozen, dairy]) node.purchases.edges[0].node.status = 'CONSUMED';
  await openPantry(frozen, dairy, category('Uncategorized'));
  expect(screen.getAllByLabelText(/ \d$/)).toHaveLength(1);
  expect(screen.queryByText('Frozen')).toBeNull();
  expect(screen.queryByText('Uncategorized')).toBeNull();
});

test('the application opens if the stored pantry has no row to show', async () => {
  await openPantry(category('Uncategorized'));
  await screen.unmount();
  const isShown = jest.spyOn(splashScreen, 'isShown').mockReturnValue(true);
  const hide = jest.spyOn(splashScreen, 'hide');
  await renderWithStore(<PurchaseListContainer addNewCategory={jest.fn()} />);
  await act(settled);
  expect(hide).toHaveBeenCalled();
  isShown.mockRestore();
});

test('food that expires overnight is marked the next morning, even if the pantry stays open', async () => {
  jest.useFakeTimers({ now: new Date('2026-12-24T23:59:30') });
  const dairy = category('Dairy', 1);
  Object.assign(dairy.node.purchases.edges[0].node, { expirationDate: '2026-12-25T00:00:00Z' });
  await openPantry(dairy);
  const badge = () => StyleSheet.flatten(screen.getByText('1').parent?.props.style);
  expect(badge().backgroundColor).toBe(THEME_GREEN);
  await pass(60_000);
  expect(badge().backgroundColor).toBe(WARNING_RED);
  jest.useRealTimers();
});

test('the user is asked to connect a store in one place: on a card, or below the categories', async () => {
  const categories = ['Dairy', 'Bakery', 'Snacks', 'Frozen', 'Drinks', 'Pasta', 'Rice'];
  await openPantry(...categories.map(name => category(name, 1)));
  knowRosa({ household: rosasHousehold });
  await act(settled);
  expect(screen.queryByText('Connect Your Stores')).toBeTruthy();
  expect(screen.queryByText('Connect a store')).toBeNull();

  await fireEvent.press(screen.getByLabelText('Close the invitation'));
  const node = {
    step: 'CONNECT_YOUR_STORES_CARD',
    completed: true,
    completedAt: null,
    extraData: null,
  };
  knowRosa({
    household: rosasHousehold,
    onboardingstepSet: { edges: [{ node: { ...node, position: 0 } }] },
  });
  await act(settled);
  expect(screen.queryByText('Connect Your Stores')).toBeNull();
  expect(screen.queryByText('Connect a store')).toBeTruthy();
});
