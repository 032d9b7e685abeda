import type { ShoppingListItemEdge } from './catalog/shoppingListCatalog';
import { type GroupedSlItems, groupSlItems, isTicked, type SlItemsEntry } from './listItems';

const UNCATEGORIZED = 'UNCATEGORIZED';

export type ListEntry = SlItemsEntry<ShoppingListItemEdge>;
type Section = GroupedSlItems<ShoppingListItemEdge>;

export type ListSections = {
  /** The keys of the sections in the order in which they are shown. */
  categories: string[];
  summedItemsByCategory: Record<string, Section>;
};

export type Grouping = {
  /** In place of the grouping by category. */
  getCategory?: (
    items: readonly ShoppingListItemEdge[],
  ) => Record<string, readonly ShoppingListItemEdge[]>;
  /** The name of every section, in place of the category's. */
  categoryName?: string;
  hideUncategorized?: boolean;
};

const isWholeNumber = (key: string) => /^\d+$/.test(key);

/** Groups of ingredients stand before single items, the oldest group first. */
export function inEntryOrder<Entry>(entries: ReadonlyMap<string, Entry>) {
  const keys = [...entries.keys()];
  const groups = keys.filter(isWholeNumber).sort((one, other) => Number(one) - Number(other));
  const singles = keys.filter(key => !isWholeNumber(key));
  return new Map([...groups, ...singles].map(key => [key, entries.get(key) as Entry]));
}

function toSection(items: readonly ShoppingListItemEdge[], categoryName = ''): Section {
  const section = groupSlItems(items, { categoryName, ingredients: new Map() });
  return { ...section, ingredients: inEntryOrder(section.ingredients) };
}

const toUncategorized = (items: readonly ShoppingListItemEdge[]): Section => ({
  categoryName: UNCATEGORIZED,
  ingredients: new Map(
    items.map(item => [
      `${UNCATEGORIZED}${item.node.title}${item.node.id}`,
      { items: [item], unit: '', totalGramsOrMl: 0 },
    ]),
  ),
});

const parentId = ({ node }: ShoppingListItemEdge) => node.category?.parent?.id;

/** The list as it is shown, printed and copied. */
export function toSections(
  items: readonly ShoppingListItemEdge[],
  { getCategory, categoryName, hideUncategorized }: Grouping = {},
): ListSections {
  const categorized = items.filter(parentId);
  const byCategory =
    getCategory?.(items) ?? Object.groupBy(categorized, item => `${parentId(item)}`);
  const summedItemsByCategory = Object.fromEntries(
    Object.entries(byCategory).map(([key, inCategory = []]) => [
      key,
      toSection(inCategory, categoryName),
    ]),
  );
  const uncategorized = items.filter(item => !parentId(item));
  if (!hideUncategorized && uncategorized.length > 0) {
    summedItemsByCategory[UNCATEGORIZED] = toUncategorized(uncategorized);
  }
  return { categories: Object.keys(summedItemsByCategory).sort(), summedItemsByCategory };
}

/** The entries that are ticked now, for lists that show them last. */
export const tickedEntries = ({ summedItemsByCategory }: ListSections) =>
  Object.fromEntries(
    Object.values(summedItemsByCategory).flatMap(({ ingredients }) =>
      [...ingredients].map(([key, entry]) => [key, isTicked(entry)]),
    ),
  );

export type ListRow =
  { key: string; title: string } | { key: string; entry: ListEntry; isLast: boolean };

/** The sections one below the other; what was ticked at first follows after them all, or not at all. */
export function toRows(
  { categories, summedItemsByCategory }: ListSections,
  initialCompletedIds: Readonly<Record<string, boolean>>,
  hideInitialChecked?: boolean,
): ListRow[] {
  const rows: ListRow[] = [];
  const trailing: ListRow[] = [];
  for (const category of categories) {
    const { categoryName, ingredients } = summedItemsByCategory[category];
    rows.push({ key: category, title: categoryName.toUpperCase() });
    const lastKey = [...ingredients.keys()].at(-1);
    for (const [key, entry] of ingredients) {
      const row = { key: `${category} ${key}`, entry, isLast: key === lastKey };
      (initialCompletedIds[key] ? trailing : rows).push(row);
    }
  }
  return hideInitialChecked ? rows : [...rows, ...trailing];
}
