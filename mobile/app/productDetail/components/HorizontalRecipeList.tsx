import type { ReactNode, Ref } from 'react';
import { FlatList, type FlatListProps, View } from 'react-native';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import { RecipeListFooter } from '../../recipeSearch/components/RecipeListFooter';
import {
  type PressedRecipe,
  RecipeRowContainer,
} from '../../recipeSearch/components/RecipeRowContainer';
import type { useRecipeSets } from '../../recipes/catalog/useRecipeSets';

type RecipeSets = NonNullable<ReturnType<typeof useRecipeSets>['data']>;

export type RowListProps = {
  setRef?: Ref<FlatList>;
  /** Returns what is shown above the row with this index. */
  renderCustomRows?: (index: number) => ReactNode;
  onScroll?: FlatListProps<unknown>['onScroll'];
  /** The list is inside a scrolling screen, and doesn't scroll by itself. */
  disabled?: boolean;
};

type Props = RowListProps & {
  filteredRecipeSet: RecipeSets;
  navToRecipeDetail: (pressed: PressedRecipe) => void;
  readMore: () => unknown;
  refetch: () => unknown;
  /** Hides the text below the last row. */
  noFooter?: boolean;
};

/** A list of rows, each with recipes side by side. */
export function HorizontalRecipeList({
  filteredRecipeSet: { edges, pageInfo },
  navToRecipeDetail,
  readMore,
  refetch,
  noFooter,
  renderCustomRows,
  setRef,
  onScroll,
  disabled,
}: Props) {
  return (
    <FlatList
      data={edges}
      keyExtractor={({ node }) => node.id}
      ListFooterComponent={noFooter ? undefined : <RecipeListFooter pageInfo={pageInfo} />}
      // If the list doesn't scroll by itself, all its rows count as visible, and it would load page
      // after page.
      onEndReached={disabled ? undefined : readMore}
      onEndReachedThreshold={0.5}
      onScroll={onScroll}
      ref={setRef}
      refreshControl={disabled ? undefined : <RefreshControl onRefresh={refetch} />}
      renderItem={({ item: { node }, index }) => (
        <View>
          {renderCustomRows?.(index)}
          <RecipeRowContainer
            filteredRecipeSetId={node.id}
            index={index}
            navToRecipeDetail={navToRecipeDetail}
            title={node.title ?? ''}
          />
        </View>
      )}
      scrollEnabled={!disabled}
      scrollEventThrottle={1}
    />
  );
}
