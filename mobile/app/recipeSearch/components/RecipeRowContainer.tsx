import { FlatList, StyleSheet, View } from 'react-native';
import { useSecondTry } from '../../components/hooks/useSecondTry';
import { Loading } from '../../components/waiting/Loading';
import { track } from '../../core/analytics/track';
import { NavigationService } from '../../core/navigation/navigationService';
import { currentScreenName } from '../../core/navigation/navigationState';
import type { RecipeCard } from '../../recipes/catalog/recipeFields';
import type { ImportPreview } from '../../recipes/catalog/recipesCatalog';
import { useRecipesOfSet } from '../../recipes/catalog/useRecipeSets';
import { PICTURE_HEIGHT, type PressedCard, RecipeItem, WIDTH } from './RecipeItem';
import { RowHeading } from './RowHeading';
import { RowPlaceholder } from './RowPlaceholder';

export type PressedRecipe = PressedCard & {
  rowTitle: string;
  /** The row's position on its screen, starting at 1. */
  rowPosition: number;
};

export type RecipeRowProps = {
  title: string;
  filteredRecipeSetId?: string;
  /**
   * Used instead of a recipe set: recipes that the user has "created", "imported", marked as
   * "favorites" or "cooked".
   */
  setType?: string;
  viewingUserId?: string;
  /** The row's index on its screen. */
  index: number;
  navToRecipeDetail: (pressed: PressedRecipe) => void;
  /** The recipes that are still being imported, by id. */
  loadingImportRecipeIds?: Readonly<Record<string, ImportPreview | null | undefined>>;
};

/** Shown while a row of recipes is loading. */
export const LoadingRecipeRowContainer = () => (
  <RowPlaceholder height={200} lines={['92%', '50%']} tiles={2} width={237} />
);

type ArrivingProps = { recipe: RecipeCard; preview: ImportPreview; index: number };

const ArrivingRecipe = ({ recipe, preview, index }: ArrivingProps) => (
  <View>
    <RecipeItem
      disabled
      index={index}
      item={{ node: { ...recipe, imageUrl: preview.imageUrl } }}
      useImageUrl
    />
    <Loading style={styles.arriving} />
  </View>
);

/** A row with the recipes of one set. If none of them is finished, it renders nothing. */
export function RecipeRowContainer({
  title,
  index,
  navToRecipeDetail,
  loadingImportRecipeIds = {},
  ...set
}: RecipeRowProps) {
  const recipeSet = useRecipesOfSet(set);
  useSecondTry(recipeSet);
  const { data: recipes, readMore } = recipeSet;
  if (recipes?.edges.every(({ node }) => loadingImportRecipeIds[node.id])) return null;

  const seeAll = () => {
    track('SEE_ALL_RECIPES', {
      screen: currentScreenName() ?? 'Unknown',
      row_title: title,
      row_position: index + 1,
    });
    NavigationService.navigate('FilteredRecipeSetContainer', {
      ...set,
      filteredRecipeSetTitle: title,
    });
  };
  const open = (pressed: PressedCard) =>
    navToRecipeDetail({ ...pressed, rowPosition: index + 1, rowTitle: title });

  return (
    <View style={styles.row}>
      <RowHeading noSeeAll={!recipes} onSeeAll={seeAll} title={title} />
      {recipes ? (
        <FlatList
          contentContainerStyle={styles.cards}
          data={recipes.edges}
          horizontal
          initialNumToRender={3}
          keyExtractor={({ node }) => node.id}
          ListFooterComponent={recipes.pageInfo.hasNextPage ? <Loading /> : undefined}
          onEndReached={readMore}
          onEndReachedThreshold={0.5}
          renderItem={card => {
            const { node } = card.item;
            const preview = loadingImportRecipeIds[node.id];
            return preview ? (
              <ArrivingRecipe index={card.index} preview={preview} recipe={node} />
            ) : (
              <RecipeItem {...card} navToRecipeDetail={open} />
            );
          }}
          showsHorizontalScrollIndicator={false}
        />
      ) : (
        <LoadingRecipeRowContainer />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { gap: 12, paddingVertical: 12 },
  cards: { gap: 12, paddingHorizontal: 20 },
  arriving: { height: PICTURE_HEIGHT, margin: 0, position: 'absolute', width: WIDTH },
});
