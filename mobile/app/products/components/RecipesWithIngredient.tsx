import { HorizontalRecipeListContainer } from '../../recipeSearch/components/HorizontalRecipeListContainer';

/** What can be cooked with a product: first what the pantry is enough for. */
export const RecipesWithIngredient = ({ name }: { name?: string | null }) =>
  name ? (
    <>
      <HorizontalRecipeListContainer coreIngredientName={name} singleCookNowSet />
      <HorizontalRecipeListContainer coreIngredientName={name} />
    </>
  ) : null;
