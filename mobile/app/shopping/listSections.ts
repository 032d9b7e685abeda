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
  /** The keys of the sections, in the order in which they are shown. */
  categories: string[];
  summedItemsByCategory: Record<string, Section>;
};

export type Grouping = {
  /** Groups the items in another way than by category. */
  getCategory?: (
    items: readonly ShoppingListItemEdge[],
  ) => Record<string, readonly ShoppingListItemEdge[]>;
  /** The name of all sections, instead of the category's name. */
  categoryName?: string;
  hideUncategorized?: boolean;
};

const isWholeNumber = (key: string) => /^\d+$/.test(key);

/** Puts groups of ingredients before single items, and the oldest group first. */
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

/** Groups the items into sections. The list is shown, printed and copied in this form. */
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

/** Returns which rows are ticked now, for lists that move them to the end. */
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

/**
 * Returns the rows of each section. Rows that were ticked at first are moved to `trailing`, or left
 * out.
 */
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

/** Returns the titles and rows of all sections as one list. */
export function toRows(...list: Parameters<typeof arrange<ShoppingListItemEdge>>): ListRow[] {
  const { sections, trailing } = arrange(...list);
  return [...sections.flatMap(({ key, title, rows }) => [{ key, title }, ...rows]), ...trailing];
}
