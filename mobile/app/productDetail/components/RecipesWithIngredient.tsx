import { HorizontalRecipeListContainer } from '../../recipeSearch/components/HorizontalRecipeListContainer';
import { LoadingRecipeRowContainer } from '../../recipeSearch/components/RecipeRowContainer';

type Props = {
  name?: string | null;
  /** The product's name may still be loading. */
  loading: boolean;
  isEndNear: boolean;
};

/** Lists recipes that use a product. Those that the household can cook now come first. */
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
