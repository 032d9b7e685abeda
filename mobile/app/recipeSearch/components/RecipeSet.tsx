import { StyleSheet, View } from 'react-native';
import { SimpleHeader } from '../../components/headers/SimpleHeader';
import { WhenKnown } from '../../components/waiting/WhenKnown';
import type { Pages } from '../../core/data/read';
import { useOpenRecipe } from '../useOpenRecipe';
import { IngredientsAtHand } from './IngredientsAtHand';
import { type RecipeGridProps, RecipeListDynamicColumn } from './RecipeListDynamicColumn';
import { RecipeListFooter } from './RecipeListFooter';

type Props = {
  title: string;
  /** The screen's name, for the analytics. */
  screen: string;
  recipes: Pages<NonNullable<RecipeGridProps['filteredRecipes']>>;
};

/** A screen with a title and a fixed list of recipes. */
export function RecipeSet({ title, screen, recipes }: Props) {
  const openRecipe = useOpenRecipe(screen, title);
  return (
    <View style={styles.screen}>
      <SimpleHeader title={title} />
      <WhenKnown query={recipes}>
        {known => (
          <>
            <RecipeListDynamicColumn
              filteredRecipes={known}
              footer={<RecipeListFooter pageInfo={known.pageInfo} />}
              navToRecipeDetail={openRecipe}
              readMore={recipes.readMore}
              refetch={recipes.refetch}
            />
            <IngredientsAtHand />
          </>
        )}
      </WhenKnown>
    </View>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
