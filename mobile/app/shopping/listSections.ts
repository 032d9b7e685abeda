import type { ShoppingListItemEdge } from '../shoppingList/catalog/shoppingListCatalog';
import { groupSlItems, type SlItemEdge, type SlItemsEntry } from '../shoppingList/listItems';

const UNCATEGORIZED = 'UNCATEGORIZED';

type Row<Edge extends SlItemEdge> = { key: string; entry: SlItemsEntry<Edge>; isLast: boolean };

/** The list is shown, printed and copied in this form. */
export type ListSection<Edge extends SlItemEdge = ShoppingListItemEdge> = {
  key: string;
  title: string;
  rows: Row<Edge>[];
};

export type ListEntry = SlItemsEntry<ShoppingListItemEdge>;
export type ListRow = { key: string; title: string } | Row<ShoppingListItemEdge>;

const isWholeNumber = (key: string) => /^\d+$/.test(key);

/** Puts groups of ingredients before single items, and the oldest group first. */
export function inEntryOrder<Entry>(entries: ReadonlyMap<string, Entry>) {
  const keys = [...entries.keys()];
  const groups = keys.filter(isWholeNumber).sort((one, other) => Number(one) - Number(other));
  const singles = keys.filter(key => !isWholeNumber(key));
  return new Map([...groups, ...singles].map(key => [key, entries.get(key) as Entry]));
}

/** Has one row for each ingredient. Without a title, it gets the name of the items' category. */
export function toSection<Edge extends SlItemEdge>(
  key: string,
  items: readonly Edge[],
  title = '',
): ListSection<Edge> {
  const grouped = groupSlItems(items, { categoryName: title, ingredients: new Map() });
  const entries = [...inEntryOrder(grouped.ingredients)];
  return {
    key,
    title: grouped.categoryName.toUpperCase(),
    rows: entries.map(([id, entry], index) => ({
      key: `${key} ${id}`,
      entry,
      isLast: index === entries.length - 1,
    })),
  };
}

const toUncategorized = (items: readonly ShoppingListItemEdge[]): ListSection => ({
  key: UNCATEGORIZED,
  title: UNCATEGORIZED,
  rows: items.map((item, index) => ({
    key: `${UNCATEGORIZED} ${item.node.id}`,
    entry: { items: [item], unit: '', totalGramsOrMl: 0 },
    isLast: index === items.length - 1,
  })),
});

/** Groups the items by category. The sections are sorted by the category's id as text. */
export function toSections(items: readonly ShoppingListItemEdge[]): ListSection[] {
  const byCategory = Map.groupBy(items, ({ node }) => node.category?.parent?.id);
  return [...byCategory]
    .map(([key, inCategory]) => (key ? toSection(key, inCategory) : toUncategorized(inCategory)))
    .sort((one, other) => (one.key < other.key ? -1 : 1));
}

/** Returns the titles and rows of all sections as one list. */
export const toRows = (sections: readonly ListSection[]): ListRow[] =>
  sections.flatMap(({ key, title, rows }) => [{ key, title }, ...rows]);

const isSameEntry = (one: ListEntry, other: ListEntry) =>
  one.totalGramsOrMl === other.totalGramsOrMl &&
  one.items.length === other.items.length &&
  one.items.every(({ node }, index) => node === other.items[index].node);

const isSameRow = (one: ListRow, other: ListRow) =>
  'title' in one || 'title' in other
    ? 'title' in one && 'title' in other && one.title === other.title
    : one.isLast === other.isLast && isSameEntry(one.entry, other.entry);

/**
 * Returns the rows as they were before, if they show the same. A list renders a row again when
 * it is another object.
 */
export function keepSameRows(rows: readonly ListRow[], before: readonly ListRow[]): ListRow[] {
  const known = new Map(before.map(row => [row.key, row]));
  return rows.map(row => {
    const former = known.get(row.key);
    return former && isSameRow(former, row) ? former : row;
  });
}
