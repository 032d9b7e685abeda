import type { ComponentProps } from 'react';
import { LoadingRecipeRowContainer } from '../../recipeSearch/components/RecipeRowContainer';
import { HorizontalRecipeListContainer } from './HorizontalRecipeListContainer';

type Props = Pick<
  ComponentProps<typeof HorizontalRecipeListContainer>,
  'singleCookNowSet' | 'isEndNear'
> & {
  name?: string | null;
  /** The ingredient's name may still be loading. */
  loading?: boolean;
};

/** Lists recipes that use a product. */
export function RecipesWithIngredient({ name, loading, ...rows }: Props) {
  if (!name) return loading ? <LoadingRecipeRowContainer /> : null;
  return (
    <HorizontalRecipeListContainer
      {...rows}
      coreIngredientName={name}
      disabled
      hideLoading
      silentFail
    />
  );
}
