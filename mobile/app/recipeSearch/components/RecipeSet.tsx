import { StyleSheet, View } from 'react-native';
import Loading from '../../components/common/Loading';
import { SimpleHeader } from '../../components/common/SimpleHeader';
import { TryAgain } from '../../components/common/TryAgain';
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
  const renderWithoutRecipes = () => (error ? <TryAgain onPress={refetch} /> : <Loading />);
  return (
    <View style={styles.screen}>
      <SimpleHeader title={title} />
      {recipes ? (
        <RecipeListDynamicColumn
          fetchMore={() => fetchNextPage(recipes.pageInfo.hasNextPage, fetchMore)}
          filteredRecipes={recipes}
          hideHeader
          navToRecipeDetail={openRecipe}
          refetch={refetch}
        />
      ) : (
        renderWithoutRecipes()
      )}
    </View>
  );
}

const styles = StyleSheet.create({ screen: { backgroundColor: 'white', flex: 1 } });
