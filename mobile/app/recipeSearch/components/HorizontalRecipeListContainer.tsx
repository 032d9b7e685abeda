import { View } from 'react-native';
import { useRecipeSets } from '../../recipes/catalog/useRecipeSets';
import { useOpenRecipe } from '../useOpenRecipe';
import { RecipeRowContainer } from './RecipeRowContainer';

type Props = {
  coreIngredientName: string;
  /** Only the recipes that the household can cook now, in one row. */
  singleCookNowSet?: boolean;
};

/** Rows of recipes with an ingredient, for the end of a screen that scrolls. */
export function HorizontalRecipeListContainer(sets: Props) {
  const openRecipe = useOpenRecipe('HorizontalRecipeListContainer');
  const { filteredRecipeSet } = useRecipeSets(sets);
  return (
    <View>
      {filteredRecipeSet?.edges.map(({ node: { id, title } }, index) => (
        <RecipeRowContainer
          filteredRecipeSetId={id}
          index={index}
          key={id}
          navToRecipeDetail={openRecipe}
          title={title ?? ''}
        />
      ))}
    </View>
  );
}
