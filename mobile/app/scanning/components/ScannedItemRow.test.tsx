import { act, screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/testing';
import { answerTo } from '../../core/graphql/testing';
import { knownPurchase } from '../../pantry/testing';
import { SHOPPING_LIST_QUERY } from '../../shoppingList/catalog/shoppingListCatalog';
import { ScannedItemRow } from './ScannedItemRow';

answerTo(SHOPPING_LIST_QUERY);

test('a scanned product that has left the pantry can be put on the list', async () => {
  const purchase = knownPurchase('7');
  const product = { ...purchase.product, largeImageFile: null };
  const nothing = () => {};
  await renderWithStore(
    <ScannedItemRow
      isFaded
      item={{ scannedUpc: '850000000155', product, purchase }}
      onAddNewProduct={nothing}
      onOpen={nothing}
      onUploadImage={nothing}
    />,
  );
  expect(screen.getByText('REMOVE')).toBeTruthy();
  await act(async () => void knownPurchase('7', { status: 'CONSUMED' }));
  await screen.findByLabelText('Add to shopping list');
});
