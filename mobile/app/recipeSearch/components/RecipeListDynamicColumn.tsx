import { FlashList, type FlashListRef, type ListRenderItemInfo } from '@shopify/flash-list';
import { memo, type ReactElement, type ReactNode, useMemo } from 'react';
import { type NativeScrollEvent, type NativeSyntheticEvent, StyleSheet, View } from 'react-native';
import { useLatestCallback } from '../../components/hooks/useLatestCallback';
import { useScreenWidth } from '../../components/hooks/useScreenWidth';
import { getOnboardingStatus } from '../../core/onboarding/onboardingSteps';
import { openSheet } from '../../core/sheets';
import { useUser } from '../../core/user/useUser';
import { RefreshControl } from '../../platform/controls/RefreshControl';
import {
  DynamicRecipeColumnItem,
  type RecipeCardProps,
} from '../../recipes/components/DynamicRecipeColumnItem';
import { getContextMenuRef } from '../../recipes/contextMenu';
import { getCardStates } from '../cardStates';
import { RecipeInteractionsIntroModal } from './RecipeInteractionsIntroModal';

type RecipeEdge = RecipeCardProps['item'];
type Row = readonly RecipeEdge[];

export type RecipeGridList = FlashListRef<Row>;

/** The props that all cards of the grid share. */
type CardProps = Pick<
  RecipeCardProps,
  'disabled' | 'recipeCollectionId' | 'navToRecipeDetail' | 'navigateToReviewIngredientsContainer'
>;

export type RecipeGridProps = CardProps & {
  filteredRecipes?: {
    edges: readonly RecipeEdge[];
    pageInfo: { hasNextPage: boolean; endCursor?: string | null };
  };
  readMore?: () => unknown;
  refetch?: () => unknown;
  /** The grid is inside a scroll view of the caller. */
  flat?: boolean;
  /** Measured in visible lengths of the list. */
  onEndReachedThreshold?: number;
  setRef?: (list: RecipeGridList | null) => void;
  onScroll?: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
  listWidth?: number;
  header?: ReactElement;
  /** Shown below the recipes, if there are any. */
  footer?: ReactElement;
  renderEmptyList?: () => ReactElement | null;
  /** Returns what is shown above the row with this index. */
  renderCustomRows?: (rowIndex: number) => ReactNode;
};

const WIDEST_OF_THREE_COLUMNS = 1024;

function getNumberOfColumns(isWideScreen: boolean, width: number) {
  if (!isWideScreen) return 2;
  return width > WIDEST_OF_THREE_COLUMNS ? 4 : 3;
}

const cutIntoRows = <Item,>(items: readonly Item[], length: number) =>
  Array.from({ length: Math.ceil(items.length / length) }, (_, row) =>
    items.slice(row * length, (row + 1) * length),
  );

const explainCards = () => {
  openSheet(<RecipeInteractionsIntroModal />);
};

type GridRowProps = CardProps &
  Required<Pick<RecipeCardProps, 'index' | 'numberOfColumns' | 'listWidth' | 'showPlus'>> & {
    row: Row;
  };

const GridRow = memo(function GridRow({ row, ...card }: GridRowProps) {
  const emptyCells = Array.from({ length: card.numberOfColumns - row.length }, (_, cell) => cell);
  return (
    <View style={styles.row}>
      {row.map((item, column) => (
        <DynamicRecipeColumnItem
          {...card}
          {...getCardStates(item.node)}
          item={item}
          itemIndex={column}
          // The list reuses rows. Without a key, a card would show its former picture until the new
          // one has loaded.
          key={item.node.id}
          onPlusButton={explainCards}
        />
      ))}
      {emptyCells.map(cell => (
        <View key={cell} style={styles.emptyCell} />
      ))}
    </View>
  );
});

/**
 * A grid of recipe cards with two, three or four columns. All grids of recipes use this component.
 */
export function RecipeListDynamicColumn(props: RecipeGridProps) {
  const { filteredRecipes, header, renderCustomRows, disabled } = props;
  const { isWideScreen, currentScreenWidth } = useScreenWidth();
  const width = props.listWidth || currentScreenWidth;
  const numberOfColumns = getNumberOfColumns(isWideScreen, width);
  const edges = filteredRecipes?.edges;
  const rows = useMemo(() => cutIntoRows(edges ?? [], numberOfColumns), [edges, numberOfColumns]);
  const isEmpty = rows.length === 0;

  const user = useUser();
  const showPlus =
    !!getContextMenuRef() &&
    !!user &&
    !getOnboardingStatus(user.onboardingstepSet?.edges).recipeCardInteractions;

  const navToRecipeDetail = useLatestCallback(props.navToRecipeDetail);
  const review = useLatestCallback(props.navigateToReviewIngredientsContainer);
  const card = {
    disabled,
    listWidth: width,
    navToRecipeDetail,
    numberOfColumns,
    recipeCollectionId: props.recipeCollectionId,
    showPlus,
    ...(props.navigateToReviewIngredientsContainer && {
      navigateToReviewIngredientsContainer: review,
    }),
  };

  const renderRow = ({ item: row, index }: Pick<ListRenderItemInfo<Row>, 'item' | 'index'>) => (
    <>
      {renderCustomRows?.(index)}
      <GridRow {...card} index={index} row={row} />
    </>
  );
  const footer = isEmpty ? undefined : props.footer;

  if (props.flat) {
    if (isEmpty) return props.renderEmptyList?.();
    return (
      <View>
        {header}
        {rows.map((row, index) => (
          <View key={row[0].node.id}>{renderRow({ item: row, index })}</View>
        ))}
        {footer}
      </View>
    );
  }
  return (
    <FlashList
      contentContainerStyle={!header && styles.withoutHeader}
      data={rows}
      extraData={[numberOfColumns, width, showPlus, disabled, renderCustomRows]}
      keyExtractor={row => row[0].node.id}
      ListEmptyComponent={props.renderEmptyList?.()}
      ListFooterComponent={footer}
      ListHeaderComponent={header}
      // New results are shown from the top.
      maintainVisibleContentPosition={{ disabled: true }}
      onEndReached={props.readMore}
      onEndReachedThreshold={props.onEndReachedThreshold ?? 0.5}
      onScroll={props.onScroll}
      ref={props.setRef}
      refreshControl={
        props.refetch && <RefreshControl onRefresh={props.refetch} refreshing={false} />
      }
      renderItem={renderRow}
      scrollEnabled={!disabled}
      scrollEventThrottle={1}
      showsVerticalScrollIndicator={false}
    />
  );
}

const styles = StyleSheet.create({
  withoutHeader: { paddingTop: 10 },
  row: { flexDirection: 'row', marginHorizontal: 5 },
  emptyCell: { flex: 1, marginHorizontal: 5 },
});
