import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list';
import { type Ref, useCallback, useEffect, useMemo, useRef } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useHasBeenVisible } from '../../components/hooks/useHasPassed';
import { FIRST_ROWS } from '../../components/lists/LongList';
import { COLUMN } from '../../core/theme/rows';
import { TEXTS } from '../../core/theme/texts';
import type { ShoppingListItemEdge } from '../../shoppingList/catalog/shoppingListCatalog';
import { keepSameRows, type ListRow } from '../listSections';
import { type EntryActions, ShoppingListItem } from './ShoppingListItem';

/** Then the rows in sight are on screen, and those below them can follow. */
const ROWS_ARE_DRAWN_MS = 300;
/** How far the list draws beyond what is visible. */
const DRAWN_AHEAD_PX = { atFirst: 0, later: 500 };

const SectionTitle = ({ title }: { title: string }) => (
  <Text accessibilityRole="header" style={styles.section}>
    {title}
  </Text>
);

type Props = Omit<FlashListProps<ListRow>, 'data' | 'renderItem'> & {
  rows: ListRow[];
  onToggle: (items: ShoppingListItemEdge[]) => unknown;
  /** Without them, the rows can only be ticked. */
  actions?: EntryActions;
  ref?: Ref<FlashListRef<ListRow>>;
};

/** Shows the rows of a shopping list by section, and renders only those near the visible part. */
export function ListRows({ rows, onToggle, actions, ...list }: Props) {
  const renderRow = useCallback(
    ({ item: row }: { item: ListRow }) =>
      'title' in row ? (
        <SectionTitle key={row.key} title={row.title} />
      ) : (
        <ShoppingListItem
          actions={actions}
          ingredient={row.entry}
          isLast={row.isLast}
          // The list reuses rows. Without a key, an open swipe menu would appear on another row.
          key={row.key}
          onToggle={onToggle}
        />
      ),
    [onToggle, actions],
  );
  const areRowsDrawn = useHasBeenVisible(ROWS_ARE_DRAWN_MS);
  const drawn = useRef<ListRow[]>([]);
  const data = useMemo(() => keepSameRows(rows, drawn.current), [rows]);
  useEffect(() => {
    drawn.current = data;
  }, [data]);
  return (
    <FlashList
      {...list}
      data={data}
      drawDistance={areRowsDrawn ? DRAWN_AHEAD_PX.later : DRAWN_AHEAD_PX.atFirst}
      ListFooterComponentStyle={COLUMN}
      ListHeaderComponentStyle={COLUMN}
      getItemType={row => ('title' in row ? 'title' : 'entry')}
      keyExtractor={({ key }) => key}
      // Otherwise a new item at the top would be out of sight.
      maintainVisibleContentPosition={{ disabled: true }}
      overrideProps={FIRST_ROWS}
      renderItem={renderRow}
      showsVerticalScrollIndicator={false}
    />
  );
}

const styles = StyleSheet.create({
  section: {
    ...TEXTS.group,
    ...COLUMN,
    letterSpacing: 0.4,
    paddingBottom: 4,
    paddingHorizontal: 20,
    paddingTop: 14,
  },
});
