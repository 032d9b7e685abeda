import { GROUPS_OF_AISLE } from 'backend/schema/shelves';
import {
  changeOfList,
  changeOfRecords,
  defineChange,
  isSaved,
  NEVER_SAVED,
  newId,
} from '../core/data/change';
import { client } from '../core/data/client';
import type { ResultOf, VariablesOf } from '../core/data/graphql';
import {
  SHOPPING_LIST_QUERY,
  type ShoppingListItemNode,
  type ShoppingListNode,
} from '../shoppingList/catalog/shoppingListCatalog';
import { ADD_RECIPE_TO_SHOPPING_LIST_MUTATION } from '../shoppingList/catalog/shoppingListChangesCatalog';
import { leftOut, newItem, unitNamed } from '../shoppingList/changes/changedList';
import { cacheIdOf } from '../shoppingList/changes/listChange';
import { categoryInState } from '../shoppingList/foodOnList';
import type { RECIPE_QUERY } from './catalog/recipesCatalog';
import { exactScale } from './scale';

type Recipe = NonNullable<ResultOf<typeof RECIPE_QUERY>['recipe']>;
type Line = Recipe['recipeingredientSet']['edges'][number]['node'];

type Addition = VariablesOf<typeof ADD_RECIPE_TO_SHOPPING_LIST_MUTATION> & {
  title: string;
  /** What the list shows. Versions before 2027 didn't store it. */
  listed?: ShoppingListNode['shoppinglistrecipeSet']['edges'][number]['node'];
  items?: readonly ShoppingListItemNode[];
};

const scaled = (amount: number | null, factor: number) =>
  amount && Math.round(amount * factor * 1000) / 1000;

const isOfLine = (lineId?: string) => (item: { node: ShoppingListItemNode }) =>
  item.node.recipeIngredient?.id === lineId;

/** Returns a line as the list shows it until the back end has stored it. */
function itemOf(line: Line, recipe: Recipe, factor: number): ShoppingListItemNode {
  const { coreIngredient: food, unitName, unitType } = line;
  const { id, title, imageFile, smallImageFile, servings } = recipe;
  const name = line.titleOnList ?? line.rawIngredientString;
  const usual = food?.defaultCategory?.parent ? food.defaultCategory : null;
  const category = categoryInState([unitName, name].filter(Boolean).join(' '), usual);
  const aisle = category === usual ? 0 : Number(category?.parent?.id);
  const { node } = newItem(newId(), name, {
    itemType: 'RECIPE',
    quantity: scaled(line.imperialUnitQuantity, factor),
    quantityInGramsOrMl: scaled(line.quantityInGramsOrMl, factor),
    unit: unitName ? { ...unitNamed(unitName), unitType } : null,
    coreIngredient: food && { id: food.id, defaultUnit: food.defaultUnit, defaultProduct: null },
    group: food && {
      id: String(Number(food.id) + aisle * GROUPS_OF_AISLE),
      quantityInGramsOrMl: null,
      coreIngredient: food,
    },
    category,
    recipeIngredient: { ...line, recipe: { id, title, imageFile, smallImageFile, servings } },
  });
  return node;
}

/** Returns the change that puts these lines of a recipe on the shopping list. */
export function additionOfRecipe(
  recipe: Recipe,
  lineIds: readonly string[],
  scaleFactor: number,
): Addition {
  const { id, title, imageFile, smallImageFile, servings } = recipe;
  const lines = recipe.recipeingredientSet.edges.map(({ node }) => node);
  const texts = lines.flatMap(line => (lineIds.includes(line.id) ? line.rawIngredientString : []));
  const known = client.readQuery({ query: SHOPPING_LIST_QUERY })?.shoppingList;
  const isRescaled = !known?.shoppinglistrecipeSet.edges.some(
    ({ node }) => node.recipe.id === id && node.scaleFactor === scaleFactor,
  );
  const items = lines.flatMap(line => {
    // The cake and its icing both need "1 cup sugar", which can only be chosen once.
    const isChosen = texts.includes(line.rawIngredientString);
    const item = itemOf(line, recipe, exactScale(scaleFactor, servings));
    const listed = known?.shoppinglistitemSet.edges.find(isOfLine(line.id));
    // The others can be added later.
    if (!listed) return { ...item, onTheList: isChosen };
    if (!isChosen) return [];
    // What is still to buy keeps its amount, which people may have changed.
    const isKept = !isRescaled && listed.node.onTheList && !listed.node.completed;
    return isKept ? listed.node : { ...item, id: listed.node.id };
  });
  return {
    recipeId: id,
    title,
    recipeIngredientIdsToAdd: [...lineIds],
    listed: {
      id: newId(),
      scaleFactor,
      onTheListItemsCount: items.filter(item => item.onTheList).length,
      recipe: { id, title, imageFile, smallImageFile, servings },
    },
    items,
  };
}

function withRecipe(list: ShoppingListNode, { listed, items = [] }: Addition): ShoppingListNode {
  if (!listed) return list;
  const edges = [...list.shoppinglistitemSet.edges];
  for (const node of items) {
    // The list may have been read again before the answer to the addition arrives.
    const place = edges.findIndex(isOfLine(node.recipeIngredient?.id));
    edges.splice(place < 0 ? edges.length : place, place < 0 ? 0 : 1, { node });
  }
  const { recipe, scaleFactor } = listed;
  const isOfRecipe = ({ node }: (typeof edges)[number]) =>
    node.onTheList && node.recipeIngredient?.recipe.id === recipe.id;
  const onTheListItemsCount = edges.filter(isOfRecipe).length;
  const recipes = list.shoppinglistrecipeSet.edges;
  const isListed = recipes.some(({ node }) => node.recipe.id === recipe.id);
  const recipesNow = (isListed ? recipes : [...recipes, { node: listed }]).map(({ node }) =>
    node.recipe.id === recipe.id
      ? { node: { ...node, scaleFactor, onTheListItemsCount } }
      : { node },
  );
  return {
    ...list,
    shoppingListItemsNotOnTheList: leftOut({ edges }),
    shoppinglistitemSet: { totalCount: edges.length, edges },
    shoppinglistrecipeSet: { totalCount: recipesNow.length, edges: recipesNow },
  };
}

/** Puts what a recipe needs on the shopping list. */
export const RECIPE_ON_LIST = defineChange<Addition>({
  name: 'recipe on list',
  recordIds: ({ recipeId, items = [] }) => [
    `RecipeNode:${recipeId}`,
    ...items.map(({ id }) => cacheIdOf(id)),
  ],
  addedTo: () => 'shopping list',
  show: additions => [
    changeOfRecords(
      additions.map(({ recipeId }) => `RecipeNode:${recipeId}`),
      { isOnShoppingList: true },
    ),
    changeOfList(SHOPPING_LIST_QUERY, list => additions.reduce(withRecipe, list)),
  ],
  async send({ title: _, listed: __, items = [], ...addition }, post) {
    const answer = await post(ADD_RECIPE_TO_SHOPPING_LIST_MUTATION, addition);
    const savedIds = items
      .filter(({ id }) => !isSaved(id))
      .map(({ id, recipeIngredient }) => {
        const saved = answer.items.find(item => item.recipeIngredient?.id === recipeIngredient?.id);
        return [id, saved?.id ?? NEVER_SAVED];
      });
    return { ...answer, savedIds: Object.fromEntries(savedIds) };
  },
  refused: ({ title }) => `Could not add ${title} to your shopping list`,
});
