import { screen } from '@testing-library/react-native';
import type { FeaturedRecipe } from '../../articles/catalog/articlesCatalog';
import { renderWithStore } from '../../components/testing';
import { knowRosasUnits } from '../../core/user/testing';
import { RecipePreview } from './RecipePreview';

test('amounts are in US units, like the article, for people who prefer metric ones, too', async () => {
  knowRosasUnits('METRIC');
  const flour = {
    id: '1',
    baseIngredient: 'Flour',
    unitName: 'cups',
    unitType: 'VOLUME',
    imperialUnitQuantity: 2,
    quantityInGramsOrMl: 473,
  };
  const recipe = {
    recipeingredientSet: { edges: [{ node: flour }] },
    recipedirectionSet: { edges: [] },
  };
  await renderWithStore(
    <RecipePreview isWide={false} recipe={recipe as never as FeaturedRecipe} />,
  );
  expect(screen.getByText('2 cups flour')).toBeOnTheScreen();
});
