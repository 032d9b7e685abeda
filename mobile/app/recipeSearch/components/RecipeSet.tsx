import { StyleSheet, View } from 'react-native';
import { SimpleHeader } from '../../components/common/SimpleHeader';
import { WhenKnown } from '../../components/common/WhenKnown';
import { fetchNextPage } from '../../core/graphql/fetchNextPage';
import { useOpenRecipe } from '../useOpenRecipe';
import { type RecipeGridProps, RecipeListDynamicColumn } from './RecipeListDynamicColumn';

type Props = {
  title: string;
  /** The screen's name, for the record of opened recipes. */
  screen: string;
  recipes: RecipeGridProps['filteredRecipes'];
  error?: unknown;
  refetch: () => unknown;
  fetchMore: () => Promise<unknown>;
};

/** A screen with a fixed list of recipes under a title. */
export function RecipeSet({ title, screen, recipes, error, refetch, fetchMore }: Props) {
  const openRecipe = useOpenRecipe(screen, title);
  return (
    <View style={styles.screen}>
      <SimpleHeader title={title} />
      <WhenKnown query={{ data: recipes, error, refetch }}>
        {known => (
          <RecipeListDynamicColumn
            fetchMore={() => fetchNextPage(known.pageInfo.hasNextPage, fetchMore)}
            filteredRecipes={known}
            hideHeader
            navToRecipeDetail={openRecipe}
            refetch={refetch}
          />
        )}
      </WhenKnown>
    </View>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
