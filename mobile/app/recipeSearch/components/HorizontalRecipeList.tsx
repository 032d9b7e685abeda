import type { ReactNode, Ref } from 'react';
import { FlatList, type FlatListProps, View } from 'react-native';
import { RefreshControl } from '../../platform/RefreshControl';
import type { useRecipeSets } from '../../recipes/catalog/useRecipeSets';
import { RecipeListFooter } from './RecipeListFooter';
import { type PressedRecipe, RecipeRowContainer } from './RecipeRowContainer';

type RecipeSets = NonNullable<ReturnType<typeof useRecipeSets>['data']>;

export type RowListProps = {
  setRef?: Ref<FlatList>;
  /** Drawn above the row with this place, from 0. */
  renderCustomRows?: (index: number) => ReactNode;
  onScroll?: FlatListProps<unknown>['onScroll'];
  /** Stands in a screen that scrolls, and moves with it. */
  disabled?: boolean;
};

type Props = RowListProps & {
  filteredRecipeSet: RecipeSets;
  navToRecipeDetail: (pressed: PressedRecipe) => void;
  readMore: () => unknown;
  refetch: () => unknown;
  /** Leaves out the words under the last row. */
  noFooter?: boolean;
};

/** Rows of recipes, one under the other. */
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
      // All of a list that doesn't scroll counts as visible.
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
