import { GROUPS_OF_AISLE, shelfOfState } from 'backend/schema/shelves';
import { client } from '../core/data/client';
import { graphql, type ResultOf } from '../core/data/graphql';
import { readOnce, recordNow } from '../core/data/read';
import { memoizeByObject } from '../core/utils/memoizeByObject';
import { QUERY_CORE_INGREDIENTS_WITH_CATEGORY } from '../products/catalog/ingredientsCatalog';
import type { NewListProduct } from './catalog/listFields';
import { type ShoppingListItemNode, UNITS_QUERY } from './catalog/shoppingListCatalog';

// Where a new item stands until the back end has recognised its food.

/**
 * Reads the foods with their categories, and the units, unless the device knows them. Without them,
 * new items are only uncategorized for a moment.
 */
export const learnFoodAndUnits = () =>
  Promise.all([readOnce(QUERY_CORE_INGREDIENTS_WITH_CATEGORY), readOnce(UNITS_QUERY)]).catch(
    () => {},
  );

const foodGQL = graphql(`
  fragment foodOnList on CoreIngredientNode {
    id
    name
    gramsOfPiece
    defaultUnit {
      id
      name
      pluralName
      unitType
    }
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

/** Returns the row of a food, which its items share unless they lie in different aisles. */
export function rowOfFood(id: string, category: Category) {
  const food = recordNow(foodGQL, id);
  const { name = '', defaultUnit = null, gramsOfPiece = null, defaultCategory } = food;
  const aisle = category?.parent?.id;
  const usualAisle = defaultCategory?.parent?.id;
  const isElsewhere = aisle && usualAisle && aisle !== usualAisle;
  return {
    coreIngredient: { id, defaultUnit, gramsOfPiece, defaultProduct: null },
    group: {
      id: String(Number(id) + (isElsewhere ? Number(aisle) * GROUPS_OF_AISLE : 0)),
      quantityInGramsOrMl: null,
      coreIngredient: { id, name },
    },
  };
}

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
  (foods: Foods) => new Map(foods.map(({ node }) => [wordsOf(node.name).join(' '), node])),
);

const knownFoods = () => {
  const known = client.readQuery({ query: QUERY_CORE_INGREDIENTS_WITH_CATEGORY });
  return known && byName(known.allIngredients.edges);
};

const MOST_WORDS = 12;

/** Returns the category in which shops keep such food if the text says that it is frozen or canned. */
export function categoryInState(text: string, category: Category) {
  const aisle = category?.parent && shelfOfState(text, category.parent.name)?.aisle;
  if (!aisle || aisle === category?.parent?.name) return category;
  const known = [...(knownFoods()?.values() ?? [])].map(food => food.defaultCategory);
  return withParent(known.find(other => other?.parent?.name === aisle)) ?? category;
}

/** Returns the category of the food that a text names: "2 lbs pears", "oat milk for Sam". */
export function categoryOfText(text: string): Category {
  const foods = knownFoods();
  const words = wordsOf(text.slice(0, 200)).slice(0, MOST_WORDS);
  // The longest name counts, and of equal ones the last: "chicken soup" is a soup.
  for (let length = foods ? words.length : 0; length > 0; length--) {
    for (let start = words.length - length; start >= 0; start--) {
      const food = foods?.get(words.slice(start, start + length).join(' '));
      if (food?.defaultCategory) return categoryInState(text, withParent(food.defaultCategory));
    }
  }
  return null;
}

/** Returns what an item shows of a food that the user has chosen. */
export function itemOfFood(id: string) {
  const category = withParent(recordNow(foodGQL, id).defaultCategory);
  return { category, ...rowOfFood(id, category) };
}

/** Returns what an item shows of a text. "2 lemons" are two of them. */
export function itemOfText(text: string) {
  const [, count, title = text] = /^(\d{1,2}) (\p{L}.*)$/u.exec(text.trim()) ?? [];
  const food = knownFoods()?.get(wordsOf(title).join(' '));
  const category = categoryOfText(text);
  return {
    category,
    ...(food && rowOfFood(food.id, category)),
    ...(food && count && { title, quantity: Number(count) }),
  };
}

/** Returns what an item shows of a product. */
export function itemOfProduct({
  productName,
  category: own,
  coreIngredient: food,
}: NewListProduct) {
  const usual = food && recordNow(foodGQL, food.id).defaultCategory;
  const category = withParent(own) ?? withParent(usual) ?? categoryOfText(productName ?? '');
  return { category, ...(food && rowOfFood(food.id, category)) };
}
