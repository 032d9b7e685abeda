import { FlashList, type FlashListRef, type ListRenderItemInfo } from '@shopify/flash-list';
import { memo, type ReactElement, type ReactNode, useMemo } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  StyleSheet,
  Text,
  View,
} from 'react-native';
import { FadingPlaceholder } from '../../components/common/FadingPlaceholder';
import { useLatestCallback } from '../../components/common/useLatestCallback';
import { useScreenWidth } from '../../components/common/withScreenWidth';
import { getOnboardingStatus } from '../../core/onboarding/onboardingSteps';
import { openSheet } from '../../core/sheets';
import { TEXTS } from '../../core/theme/texts';
import { useUser } from '../../core/user/withUser';
import { RefreshControl } from '../../platform/RefreshControl';
import { getCardStates } from '../../recipes/cardStates';
import {
  DynamicRecipeColumnItem,
  type RecipeCardProps,
} from '../../recipes/components/DynamicRecipeColumnItem';
import { getContextMenuRef } from '../../recipes/contextMenu';
import { RecipeInteractionsIntroModal } from './RecipeInteractionsIntroModal';
import { RecipeListFooter } from './RecipeListFooter';
import { RecipeListHeader } from './RecipeListHeader';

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
  refetching?: boolean;
  loading?: boolean;
  /** The grid is inside a scroll view of the caller. */
  flat?: boolean;
  /** The recipe to which the listed recipes are related. */
  relatedRecipeId?: string;
  /** Measured in visible lengths of the list. */
  onEndReachedThreshold?: number;
  setRef?: (list: RecipeGridList | null) => void;
  onScroll?: (event: NativeSyntheticEvent<NativeScrollEvent>) => void;
  listWidth?: number;
  hideHeader?: boolean;
  /** Shows the header even if there are no recipes. */
  showHeader?: boolean;
  alwaysHideHeader?: boolean;
  alwaysShowTopHeader?: boolean;
  TopHeader?: ReactElement | null;
  renderArticleList?: () => ReactNode;
  filterCount?: number;
  cookNowFilter?: boolean;
  searchQuery?: string;
  filterReducerName?: string;
  hideFooter?: boolean;
  searchTerm?: string;
  toggleCookNow?: () => void;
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

function Placeholders({ width }: { width: number }) {
  const cardWidth = width * 0.46;
  const renderCard = (card: number) => (
    <View key={card} style={{ width: cardWidth }}>
      <FadingPlaceholder style={[styles.picture, { height: cardWidth * 1.3 }]} />
      <FadingPlaceholder style={[styles.line, { width: '50%' }]} />
      <FadingPlaceholder style={[styles.line, { width: '92%' }]} />
    </View>
  );
  return (
    <View style={styles.placeholders}>
      <FadingPlaceholder style={{ height: 20, width: width / 3 }} />
      <View style={styles.placeholderRow}>{[0, 1].map(renderCard)}</View>
    </View>
  );
}

function GridHeader(props: RecipeGridProps & { isEmpty: boolean }) {
  const { TopHeader, relatedRecipeId, renderArticleList } = props;
  if (props.alwaysHideHeader) return null;
  if ((props.hideHeader || props.isEmpty) && !props.showHeader) {
    return props.alwaysShowTopHeader ? TopHeader : null;
  }
  if (relatedRecipeId) {
    return (
      <Text accessibilityRole="header" style={styles.relatedTitle}>
        Related Recipes
      </Text>
    );
  }
  return (
    <>
      {TopHeader}
      <RecipeListHeader
        cookNowFilter={props.cookNowFilter}
        filterReducerName={props.filterReducerName}
        submittedSearchQuery={props.searchQuery}
      />
      {renderArticleList?.()}
    </>
  );
}

/**
 * A grid of recipe cards with two, three or four columns. All grids of recipes use this component.
 */
export function RecipeListDynamicColumn(props: RecipeGridProps) {
  const { filteredRecipes, renderCustomRows, disabled } = props;
  const { isWideScreen, currentScreenWidth } = useScreenWidth();
  const width = props.listWidth || currentScreenWidth;
  const numberOfColumns = getNumberOfColumns(isWideScreen, width);
  const edges = filteredRecipes?.edges;
  const rows = useMemo(() => cutIntoRows(edges ?? [], numberOfColumns), [edges, numberOfColumns]);
  const isEmpty = rows.length === 0;

  const user = useUser().userQuery.data?.me;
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

  if (props.relatedRecipeId && props.loading) return <Placeholders width={width} />;

  const renderRow = ({ item: row, index }: Pick<ListRenderItemInfo<Row>, 'item' | 'index'>) => (
    <>
      {renderCustomRows?.(index)}
      <GridRow {...card} index={index} row={row} />
    </>
  );
  const hasHeader = !props.alwaysHideHeader && !props.hideHeader;
  const header = <GridHeader {...props} isEmpty={isEmpty} />;
  const footer =
    props.hideFooter || isEmpty || !filteredRecipes ? undefined : (
      <RecipeListFooter
        cookNowFilter={props.cookNowFilter}
        filterCount={props.filterCount}
        pageInfo={filteredRecipes.pageInfo}
        searchTerm={props.searchTerm}
        toggleCookNow={props.toggleCookNow}
      />
    );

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
      contentContainerStyle={hasHeader ? undefined : styles.withoutHeader}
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
        props.refetch && (
          <RefreshControl onRefresh={props.refetch} refreshing={!!props.refetching} />
        )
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
  relatedTitle: { ...TEXTS.title, paddingBottom: 15, paddingHorizontal: 10 },
  placeholders: { gap: 15, padding: 10 },
  placeholderRow: { flexDirection: 'row', justifyContent: 'space-between' },
  picture: { borderRadius: 10 },
  line: { height: 10, marginTop: 8 },
});
