import { useWhen } from '../../components/common/useWhen';
import { useRecipeFilters } from '../../core/filters/useRecipeFilters';
import {
  LoadingRecipeRowContainer,
  RecipeRowContainer,
} from '../../recipeSearch/components/RecipeRowContainer';
import { useOpenRecipe } from '../../recipeSearch/useOpenRecipe';
import { useRecipeSets } from '../../recipes/catalog/useRecipeSets';

type RowsProps = {
  ingredient: string;
  /** Shows one row with the recipes that the household can cook now. */
  singleCookNowSet?: boolean;
  /** The user is near the end of the screen, so the next rows are loaded. */
  isEndNear?: boolean;
};

/** Shows nothing until the rows have loaded, because the screen has more to show. */
function Rows({ ingredient, singleCookNowSet, isEndNear }: RowsProps) {
  const openRecipe = useOpenRecipe('HorizontalRecipeListContainer');
  const { cookNowFilter } = useRecipeFilters({});
  const { data, readMore } = useRecipeSets({
    coreIngredientName: ingredient,
    singleCookNowSet,
    cookNowFilter,
  });
  useWhen(isEndNear, readMore);
  return data?.edges.map(({ node }, index) => (
    <RecipeRowContainer
      filteredRecipeSetId={node.id}
      index={index}
      key={node.id}
      navToRecipeDetail={openRecipe}
      title={node.title ?? ''}
    />
  ));
}

type Props = Omit<RowsProps, 'ingredient'> & {
  name?: string | null;
  /** The ingredient's name may still be loading. */
  loading?: boolean;
};

/** Lists recipes with an ingredient, in rows with a common property, such as a course or a diet. */
export function RecipesWithIngredient({ name, loading, ...rows }: Props) {
  if (!name) return loading ? <LoadingRecipeRowContainer /> : null;
  return <Rows {...rows} ingredient={name} />;
}
