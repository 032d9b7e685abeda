import { shelfOfState } from 'backend/schema/shelves';
import { client } from '../core/data/client';
import { graphql, type ResultOf } from '../core/data/graphql';
import { readOnce, recordNow } from '../core/data/read';
import { memoizeByObject } from '../core/utils/memoizeByObject';
import { QUERY_CORE_INGREDIENTS_WITH_CATEGORY } from '../products/catalog/ingredientsCatalog';
import type { ShoppingListItemNode } from './catalog/shoppingListCatalog';

// Where a new item stands until the back end has recognised its food.

/**
 * Reads the foods with their categories, unless the device knows them. Without them, new items are
 * only uncategorized for a moment.
 */
export const learnCategories = () => readOnce(QUERY_CORE_INGREDIENTS_WITH_CATEGORY).catch(() => {});

const foodGQL = graphql(`
  fragment foodOnList on CoreIngredientNode {
    id
    name
    defaultCategory {
      id
      parent {
        id
        name
      }
    }
  }
`);

type Category = ShoppingListItemNode['category'];

/** The list only has room for categories that it can name. */
const withParent = (category?: ResultOf<typeof foodGQL>['defaultCategory']): Category =>
  category?.parent ? category : null;

/** Returns the category in which the list shows a food. */
export const categoryOfFood = (ingredientId?: string | null) =>
  ingredientId ? withParent(recordNow(foodGQL, ingredientId).defaultCategory) : null;

/** The same for "pears" and "pear", "berries" and "berry", "tomatoes" and "tomato" */
const stem = (word: string) =>
  word
    .replace(/(?<!s)s$/, '')
    .replace(/e$/, '')
    .replace(/y$/, 'i');

const wordsOf = (text: string) =>
  text
    .toLowerCase()
    .split(/[^\p{L}]+/u)
    .filter(Boolean)
    .map(stem);

type Foods = ResultOf<typeof QUERY_CORE_INGREDIENTS_WITH_CATEGORY>['allIngredients']['edges'];

const byName = memoizeByObject(
  (foods: Foods) =>
    new Map(foods.map(({ node }) => [wordsOf(node.name).join(' '), node.defaultCategory])),
);

const knownCategories = () => {
  const known = client.readQuery({ query: QUERY_CORE_INGREDIENTS_WITH_CATEGORY });
  return known && byName(known.allIngredients.edges);
};

const MOST_WORDS = 12;

/** Returns the category in which shops keep such food if the text says that it is frozen or canned. */
export function categoryInState(text: string, category: Category) {
  const aisle = category?.parent && shelfOfState(text, category.parent.name)?.aisle;
  if (!aisle || aisle === category?.parent?.name) return category;
  const known = [...(knownCategories()?.values() ?? [])];
  return withParent(known.find(other => other?.parent?.name === aisle)) ?? category;
}

/** Returns the category of the food that a text names: "2 lbs pears", "oat milk for Sam". */
export function categoryOfText(text: string): Category {
  const categories = knownCategories();
  const words = wordsOf(text.slice(0, 200)).slice(0, MOST_WORDS);
  // The longest name counts, and of equal ones the last: "chicken soup" is a soup.
  for (let length = categories ? words.length : 0; length > 0; length--) {
    for (let start = words.length - length; start >= 0; start--) {
      const category = categories?.get(words.slice(start, start + length).join(' '));
      if (category) return categoryInState(text, withParent(category));
    }
  }
  return null;
}

/** Reads "2 lemons" as two of them. All other texts stay as they are until the back end reads them. */
export function countedFood(text: string) {
  const [, count, title] = /^(\d{1,2}) (\p{L}.*)$/u.exec(text.trim()) ?? [];
  const isFood = title && knownCategories()?.has(wordsOf(title).join(' '));
  return isFood ? { title, quantity: Number(count) } : undefined;
}
