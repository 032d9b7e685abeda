import { HorizontalRecipeListContainer } from '../../recipeSearch/components/HorizontalRecipeListContainer';
import { LoadingRecipeRowContainer } from '../../recipeSearch/components/RecipeRowContainer';

type Props = {
  name?: string | null;
  /** The name may still come. */
  loading: boolean;
  isEndNear: boolean;
};

/** What can be cooked with a product: first what the pantry is enough for. */
export function RecipesWithIngredient({ name, loading, isEndNear }: Props) {
  if (!name) return loading ? <LoadingRecipeRowContainer /> : null;
  const rows = { coreIngredientName: name, disabled: true, hideLoading: true, silentFail: true };
  return (
    <>
      <HorizontalRecipeListContainer {...rows} singleCookNowSet />
      <HorizontalRecipeListContainer {...rows} isEndNear={isEndNear} />
    </>
  );
}
