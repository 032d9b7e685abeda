import { screen } from '@testing-library/react-native';
import { renderWithStore } from '../../components/testing';
import { MatchingPurchaseContainer } from './MatchingPurchaseContainer';

test.each([
  ['rice', 1],
  ['water', 0],
])('only what is bought can be missing in the pantry: %s', async (name, labels) => {
  const line = { coreIngredient: { id: '1', name } };
  await renderWithStore(
    <MatchingPurchaseContainer recipeIngredient={line} showNotInPantryLabel title={name} />,
  );
  screen.getByText(name);
  expect(screen.queryAllByText('NOT IN PANTRY')).toHaveLength(labels);
});
