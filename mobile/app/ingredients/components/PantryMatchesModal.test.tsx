import { screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/testing';
import { client } from '../../core/data/client';
import { answerTo } from '../../core/data/testing';
import { PANTRY_MATCHES_QUERY } from '../../pantry/catalog/purchasesCatalog';
import { listedPurchase } from '../../pantry/testing';
import { HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY } from '../../products/catalog/ingredientsCatalog';
import { PantryMatchesModal } from './PantryMatchesModal';

const purchase = (id: string, productName: string) => ({
  ...listedPurchase(id),
  product: { id: `product ${id}`, productName },
});
const [parmesan, cheddar] = [purchase('1', 'Parmesan'), purchase('2', 'Cheddar')];
const usedUp = { ...parmesan, status: 'CONSUMED' as const };

test('what has replaced used-up food is the current selection, and can’t be chosen again', async () => {
  const node = { id: '30', ingredient: { id: '7' }, isSubstitute: true, purchase: cheddar };
  answerTo(HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY, {
    householdPurchasesForAllCoreIngredients: { edges: [{ node }] },
  });
  answerTo(PANTRY_MATCHES_QUERY, {
    pantryMatches: { edges: [{ node: { ...cheddar, isMatchSubstitute: true } }, { node: usedUp }] },
  });
  await client.clearStore();
  await renderWithStore(
    <PantryMatchesModal
      coreIngredientId="7"
      ingredientName="parmesan"
      onSwap={() => {}}
      purchase={parmesan}
    />,
  );
  await screen.findByText(/didn’t find any other products/);
  screen.getByText('CURRENT SELECTION');
  screen.getByText('Cheddar');
  expect(screen.queryByText('Parmesan')).toBeNull();
});
