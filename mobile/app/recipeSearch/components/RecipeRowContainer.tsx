import { FlatList, Pressable, StyleSheet, Text, View } from 'react-native';
import { FadingPlaceholder } from '../../components/common/FadingPlaceholder';
import Loading from '../../components/common/Loading';
import { track } from '../../core/analytics/track';
import { fetchNextPage } from '../../core/graphql/fetchNextPage';
import { NavigationService } from '../../core/navigation/navigationService';
import { currentScreenName } from '../../core/navigation/navigationState';
import { TEXT_DARK, THEME_GREEN } from '../../core/theme/colors';
import { useRecipesOfSet } from '../../recipes/catalog/useRecipeSets';
import { type PressedCard, RecipeItem } from './RecipeItem';

export type PressedRecipe = PressedCard & {
  rowTitle: string;
  /** From 1. */
  rowPosition: number;
};

export type RecipeRowProps = {
  title: string;
  filteredRecipeSetId?: string;
  /** In place of a set: "created", "imported", "favorites" or "cooked" by the user. */
  setType?: string;
  viewingUserId?: string;
  /** The row's place on its screen, from 0. */
  index: number;
  navToRecipeDetail: (pressed: PressedRecipe) => void;
};

const Placeholders = () => (
  <View style={[styles.cards, styles.placeholders]}>
    {['first', 'second'].map(card => (
      <View key={card} style={styles.placeholder}>
        <FadingPlaceholder style={styles.placeholderPicture} />
        <FadingPlaceholder style={[styles.placeholderLine, { width: '92%' }]} />
        <FadingPlaceholder style={[styles.placeholderLine, { width: '50%' }]} />
      </View>
    ))}
  </View>
);

/** The recipes of one set, side by side under its title. An empty set draws nothing. */
export function RecipeRowContainer({ title, index, navToRecipeDetail, ...set }: RecipeRowProps) {
  const { recipesForFilteredRecipeSet: recipes, fetchMore } = useRecipesOfSet(set);
  if (recipes?.edges.length === 0) return null;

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
      <View style={styles.heading}>
        <Text accessibilityRole="header" onPress={seeAll} style={styles.title}>
          {title}
        </Text>
        {recipes && (
          <Pressable
            accessibilityLabel={`See all of ${title}`}
            accessibilityRole="button"
            hitSlop={12}
            onPress={seeAll}
          >
            <Text style={styles.seeAll}>SEE ALL</Text>
          </Pressable>
        )}
      </View>
      {recipes ? (
        <FlatList
          contentContainerStyle={styles.cards}
          data={recipes.edges}
          horizontal
          initialNumToRender={3}
          keyExtractor={({ node }) => node.id}
          ListFooterComponent={recipes.pageInfo.hasNextPage ? <Loading /> : undefined}
          onEndReached={() => fetchNextPage(recipes.pageInfo.hasNextPage, fetchMore)}
          onEndReachedThreshold={0.5}
          renderItem={card => <RecipeItem {...card} navToRecipeDetail={open} />}
          showsHorizontalScrollIndicator={false}
        />
      ) : (
        <Placeholders />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { gap: 12, paddingVertical: 12 },
  heading: { alignItems: 'center', flexDirection: 'row', gap: 12, paddingHorizontal: 20 },
  title: { color: TEXT_DARK, flex: 1, fontFamily: 'Lato-Bold', fontSize: 20 },
  seeAll: { color: THEME_GREEN, fontFamily: 'Lato-Bold', fontSize: 14 },
  cards: { gap: 12, paddingHorizontal: 20 },
  placeholders: { flexDirection: 'row', overflow: 'hidden' },
  placeholder: { gap: 8, width: 237 },
  placeholderPicture: { borderRadius: 10, height: 200, width: 237 },
  placeholderLine: { borderRadius: 4, height: 14 },
});
