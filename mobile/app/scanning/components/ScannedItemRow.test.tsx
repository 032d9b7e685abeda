import { act, screen } from '@testing-library/react-native';
import { isReachable, renderWithStore } from '../../components/testing';
import { answerTo } from '../../core/data/testing';
import { knownPurchase } from '../../pantry/testing';
import { SHOPPING_LIST_QUERY } from '../../shoppingList/catalog/shoppingListCatalog';
import type { ScannedItem } from '../scannedItems';
import { ScannedItemRow } from './ScannedItemRow';

answerTo(SHOPPING_LIST_QUERY);

const nothing = () => {};

const scan = (item: Omit<ScannedItem, 'scannedUpc'>) =>
  renderWithStore(
    <ScannedItemRow
      isFaded
      item={{ scannedUpc: '850000000155', ...item }}
      onAddNewProduct={nothing}
      onOpen={nothing}
      onUploadImage={nothing}
    />,
  );

test('a scanned product that has left the pantry can be put on the list', async () => {
  const purchase = knownPurchase('7');
  await scan({ product: { ...purchase.product, largeImageFile: null }, purchase });
  expect(screen.getByText('REMOVE')).toBeTruthy();
  await act(async () => void knownPurchase('7', { status: 'CONSUMED' }));
  await screen.findByLabelText('Add Whole Milk to shopping list');
});

test.each([
  ['in the pantry', knownPurchase('8')],
  ['to buy', undefined],
])('screen readers reach the button that adds a photo to a product %s', async (_, purchase) => {
  await scan({ product: { id: 'p8', productName: 'Oat Milk', largeImageFile: null }, purchase });
  expect(isReachable(screen.getByRole('button', { name: 'ADD PHOTO' }))).toBe(true);
});
