import { act, screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/testing';
import { client } from '../../core/data/client';
import { answerTo } from '../../core/data/testing';
import { settled } from '../../core/store/testing';
import { HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY } from '../../products/catalog/ingredientsCatalog';
import { MatchingPurchaseContainer } from './MatchingPurchaseContainer';

test.each([
  ['rice', 1],
  ['water', 0],
])(
  'only what is bought can be missing in the pantry, once that has answered: %s',
  async (name, labels) => {
    const { promise, resolve } = Promise.withResolvers<void>();
    answerTo(HOUSEHOLD_PURCHASES_FOR_ALL_CORE_INGREDIENTS_QUERY).mockImplementation(async () => {
      await promise;
      return {};
    });
    await client.clearStore();
    const line = { coreIngredient: { id: '1', name } };
    await renderWithStore(
      <MatchingPurchaseContainer recipeIngredient={line} showNotInPantryLabel title={name} />,
    );
    screen.getByText(name);
    expect(screen.queryByText('NOT IN PANTRY')).toBeNull();
    resolve();
    await act(settled);
    expect(screen.queryAllByText('NOT IN PANTRY')).toHaveLength(labels);
  },
);
