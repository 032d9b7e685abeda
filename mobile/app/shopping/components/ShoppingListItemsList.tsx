import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import { type ReactNode, type Ref, useCallback, useMemo, useState } from 'react';
import { StyleSheet, Text, View, type ViewStyle } from 'react-native';
import { useDispatch, useSelector } from 'react-redux';
import { track } from '../../core/analytics/track';
import { TEXTS } from '../../core/theme/texts';
import type {
  ShoppingListItemEdge,
  ShoppingListRecipeEdge,
} from '../../shoppingList/catalog/shoppingListCatalog';
import { getShoppingState, hideCheckedSlItems } from '../../shoppingList/shoppingState';
import {
  type Grouping,
  type ListRow,
  type ListSections,
  tickedEntries,
  toRows,
  toSections,
} from '../listSections';
import { copySlItems, printSlItems } from '../shareShoppingList';
import { useSelectedRecipe } from '../useSelectedRecipe';
import { EmptyShoppingList } from './EmptyShoppingList';
import NotOnTheListItemsContainer from './NotOnTheListItemsContainer';
import ShoppingListActionsCard from './ShoppingListActionsCard';
import { type ListActions, ShoppingListHeader } from './ShoppingListHeader';
import { type RowLook, ShoppingListItem } from './ShoppingListItem';
import ShoppingListRecipeList from './ShoppingListRecipeList';
import { useEntryActions } from './useEntryActions';

const NOTHING_RECORDED = {};

/** The props for a list that fills the screen. It renders only the rows near the visible part. */
type Screenful = Pick<FlashListProps<ListRow>, 'onScroll' | 'onEndReached' | 'refreshControl'> & {
  ref: Ref<FlashListRef<ListRow>>;
  above: ReactNode;
  below: ReactNode;
};

type Props = Grouping &
  RowLook & {
    /** The caller has already filtered and sorted them. */
    shoppingListItems: readonly ShoppingListItemEdge[];
    shoppingListRecipes?: readonly ShoppingListRecipeEdge[];
    remainingSlItemsCount?: number;
    onToggleItems: (items: ShoppingListItemEdge[]) => unknown;
    /** Opens the menu of the list. */
    onOptions?: (actions: ListActions) => void;
    navToAddNew?: () => void;
    showActionsCard?: boolean;
    /** Moves items that were ticked when the list opened to the end. */
    sortByUnchecked?: boolean;
    /** Hides items that were ticked when the list opened. */
    hideIntitalChecked?: boolean;
    noHeader?: boolean;
    hideNotOnList?: boolean;
    noPadding?: boolean;
    noBorder?: boolean;
    minHeight?: ViewStyle['minHeight'];
    /** Without this, the list is a short one inside another scroll view. */
    screenful?: Screenful;
  };

const useSections = ({
  shoppingListItems: items,
  getCategory,
  categoryName,
  hideUncategorized,
}: Props) =>
  useMemo(
    () => toSections(items, { getCategory, categoryName, hideUncategorized }),
    [items, getCategory, categoryName, hideUncategorized],
  );

function useSharing(
  sections: ListSections,
  initialCompletedIds: Readonly<Record<string, boolean>>,
  hideIntitalChecked = false,
): ListActions {
  const list = { ...sections, initialCompletedIds, hideIntitalChecked };
  return {
    onPrint: () => {
      track('PRINT_SHOPPING_LIST');
      printSlItems(list);
    },
    onCopyToClipboard: () => {
      track('COPY_SHOPPING_LIST');
      copySlItems(list);
    },
  };
}

const SectionTitle = ({ title, noPadding }: { title: string; noPadding?: boolean }) => (
  <Text accessibilityRole="header" style={[styles.section, noPadding && styles.narrowSection]}>
    {title}
  </Text>
);

/** Shows shopping-list items by category, with one row for each ingredient. */
export default function ShoppingListItemsList(props: Props) {
  const { shoppingListItems, shoppingListRecipes, onToggleItems, screenful } = props;
  const { sortByUnchecked, hideIntitalChecked, noPadding } = props;
  const { noSwipe, noEdit, noLineThrough } = props;
  const dispatch = useDispatch();
  const { hideChecked } = useSelector(getShoppingState);
  const selectedRecipe = useSelectedRecipe(shoppingListRecipes);
  const sections = useSections(props);
  const [initialCompletedIds] = useState(() =>
    sortByUnchecked || hideIntitalChecked ? tickedEntries(sections) : NOTHING_RECORDED,
  );
  const rows = useMemo(
    () => (selectedRecipe ? [] : toRows(sections, initialCompletedIds, hideIntitalChecked)),
    [sections, initialCompletedIds, hideIntitalChecked, selectedRecipe],
  );
  const sharing = useSharing(sections, initialCompletedIds, hideIntitalChecked);
  const { onMore, onEdit, onDelete } = useEntryActions(shoppingListRecipes);

  const renderRow = useCallback(
    ({ item: row }: { item: ListRow }) =>
      'title' in row ? (
        <SectionTitle key={row.key} noPadding={noPadding} title={row.title} />
      ) : (
        <ShoppingListItem
          ingredient={row.entry}
          isLast={row.isLast}
          // The list reuses rows. Without a key, an open swipe menu would appear on another row.
          key={row.key}
          noEdit={noEdit}
          noLineThrough={noLineThrough}
          noSwipe={noSwipe}
          onDelete={onDelete}
          onEdit={onEdit}
          onMore={onMore}
          onToggle={onToggleItems}
        />
      ),
    [noPadding, noEdit, noLineThrough, noSwipe, onDelete, onEdit, onMore, onToggleItems],
  );

  const isEmpty = shoppingListItems.length === 0;
  const header = isEmpty ? (
    <EmptyShoppingList onAdd={props.navToAddNew} />
  ) : (
    <>
      {!props.noHeader && (
        <ShoppingListHeader
          count={props.remainingSlItemsCount ?? 0}
          onOptions={selectedRecipe ? undefined : () => props.onOptions?.(sharing)}
        />
      )}
      {shoppingListRecipes && <ShoppingListRecipeList shoppingListRecipes={shoppingListRecipes} />}
    </>
  );
  const footer = !isEmpty && (
    <>
      {!selectedRecipe && !props.hideNotOnList && <NotOnTheListItemsContainer />}
      {props.showActionsCard && (
        <ShoppingListActionsCard
          {...sharing}
          hideChecked={hideChecked}
          hideCheckedSlItems={() => dispatch(hideCheckedSlItems())}
        />
      )}
    </>
  );

  if (!screenful) {
    return (
      <View style={[!props.noBorder && styles.border, { minHeight: props.minHeight }]}>
        {header}
        {rows.map(item => renderRow({ item }))}
        {footer}
      </View>
    );
  }
  const { above, below, ...scrolling } = screenful;
  return (
    <FlashList
      {...scrolling}
      data={rows}
      getItemType={row => ('title' in row ? 'title' : 'entry')}
      keyExtractor={({ key }) => key}
      ListFooterComponent={
        <>
          {footer}
          {below}
        </>
      }
      ListHeaderComponent={
        <>
          {above}
          {header}
        </>
      }
      // Otherwise a new item at the top would be out of sight.
      maintainVisibleContentPosition={{ disabled: true }}
      renderItem={renderRow}
      scrollEventThrottle={16}
      showsVerticalScrollIndicator={false}
    />
  );
}

const styles = StyleSheet.create({
  section: {
    ...TEXTS.group,
    letterSpacing: 0.4,
    paddingBottom: 4,
    paddingHorizontal: 20,
    paddingTop: 14,
  },
  narrowSection: { paddingTop: 0 },
  border: { borderBottomColor: '#EEE', borderBottomWidth: 1 },
});
