import { HorizontalRecipeListContainer } from '../../recipeSearch/components/HorizontalRecipeListContainer';

type Props = { name?: string | null; isEndNear: boolean };

/** What can be cooked with a product: first what the pantry is enough for. */
export function RecipesWithIngredient({ name, isEndNear }: Props) {
  if (!name) return null;
  const rows = { coreIngredientName: name, disabled: true, hideLoading: true };
  return (
    <>
      <HorizontalRecipeListContainer {...rows} singleCookNowSet />
      <HorizontalRecipeListContainer {...rows} isEndNear={isEndNear} />
    </>
  );
}
