import type { ShoppingListItemEdge } from '../shoppingList/catalog/shoppingListCatalog';
import {
  type GroupedSlItems,
  groupSlItems,
  isTicked,
  type SlItemEdge,
  type SlItemsEntry,
} from '../shoppingList/listItems';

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

type Row<Edge extends SlItemEdge> = { key: string; entry: SlItemsEntry<Edge>; isLast: boolean };

type Grouped<Edge extends SlItemEdge> = {
  categories: readonly string[];
  summedItemsByCategory: Readonly<Record<string, GroupedSlItems<Edge>>>;
};

/** The rows of each section. What was ticked at first follows after all sections, or is left out. */
export function arrange<Edge extends SlItemEdge>(
  { categories, summedItemsByCategory }: Grouped<Edge>,
  initialCompletedIds: Readonly<Record<string, boolean>>,
  hideInitialChecked = false,
) {
  const trailing: Row<Edge>[] = [];
  const sections = categories.map(category => {
    const { categoryName, ingredients } = summedItemsByCategory[category];
    const rows: Row<Edge>[] = [];
    const lastKey = [...ingredients.keys()].at(-1);
    for (const [key, entry] of ingredients) {
      const row = { key: `${category} ${key}`, entry, isLast: key === lastKey };
      (initialCompletedIds[key] ? trailing : rows).push(row);
    }
    return { key: category, title: categoryName.toUpperCase(), rows };
  });
  return { sections, trailing: hideInitialChecked ? [] : trailing };
}

export type ListRow = { key: string; title: string } | Row<ShoppingListItemEdge>;

/** The sections one below the other, each under its title. */
export function toRows(...list: Parameters<typeof arrange<ShoppingListItemEdge>>): ListRow[] {
  const { sections, trailing } = arrange(...list);
  return [...sections.flatMap(({ key, title, rows }) => [{ key, title }, ...rows]), ...trailing];
}
