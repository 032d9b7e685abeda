import { all } from '../core/database.ts';
import { foodWithName } from '../foods/catalog.ts';
import { coreIngredientIn } from '../foods/storedFoods.ts';
import { productsWithIds } from '../products/productLists.ts';
import type { Product } from '../products/tables.ts';
import { listItems } from '../shopping/listItems.ts';
import type { ListItem } from '../shopping/tables.ts';
import { productsNamed, sold } from './offers.ts';

/** Products of which any would do. */
type Choice = {
  products: Product[];
  /** Without this somebody has to look whether it is what was meant. */
  isSure: boolean;
  /** The first name fits best; otherwise the cheapest is taken. */
  isByName?: boolean;
};

/** Something to buy: the items of the list that one line of a cart fills, and what could fill it. */
export type Entry = {
  /** Stays the same while the list changes around it. */
  key: string;
  items: ListItem[];
  /** The very product that was asked for. */
  wanted?: Product;
  /** The best first: a store offers the first of which it has something. */
  choices: Choice[];
};

/** Foods that do in the place of another so well that hardly anybody notices. */
const SAME_KIND = 2;

/** Behind every food that does in the place of another. */
const FARTHEST = 9;

/** What shops have of these foods, and of those that count as them. */
function shelvesOf(foods: ReadonlySet<number>) {
  const kinds = Map.groupBy(
    all<{ ingredientId: number; substituteId: number }>(
      `SELECT ingredientId, substituteId FROM ingredientSubstitutes
       WHERE level = ${SAME_KIND} AND ingredientId IN (SELECT value FROM json_each(?))`,
      JSON.stringify([...foods]),
    ),
    ({ ingredientId }) => ingredientId,
  );
  const kindsOf = (food: number) => (kinds.get(food) ?? []).map(({ substituteId }) => substituteId);
  const products = Map.groupBy(
    sold(
      'coreIngredientId IN (SELECT value FROM json_each(?))',
      JSON.stringify([...foods].flatMap(food => [food, ...kindsOf(food)])),
    ),
    ({ coreIngredientId }) => coreIngredientId,
  );
  return (food: number) => ({
    exact: products.get(food) ?? [],
    alike: kindsOf(food).flatMap(kind => products.get(kind) ?? []),
  });
}

type Shelf = ReturnType<ReturnType<typeof shelvesOf>>;

/** "Yellow onion" is a yellow onion before it is any onion. */
function choicesForText(title: string, shelf?: Shelf): Choice[] {
  const named = productsNamed(title);
  if (!shelf) return [{ products: named, isSure: false, isByName: true }];
  const { exact, alike } = shelf;
  const foodIds = new Set([...exact, ...alike].map(({ id }) => id));
  return [
    { products: named.filter(({ id }) => foodIds.has(id)), isSure: true, isByName: true },
    // "Parmesan cheese" says no more than "parmesan".
    { products: exact, isSure: foodWithName(title) !== undefined },
    { products: alike, isSure: false },
  ];
}

/** For a search in a store: "cheese" also finds cheddar. What is meant most likely comes first. */
export function productsMeant(text: string) {
  const food = coreIngredientIn(text)?.id;
  const choices = choicesForText(text, food ? shelvesOf(new Set([food]))(food) : undefined);
  const found = [...choices.flatMap(({ products }) => products), ...productsNamed(text)];
  return [...new Map(found.map(product => [product.id, product])).values()];
}

/** What could stand in a product's place: the same food, what does for it, and what stands on the same shelf. */
export const productsLike = (product?: Product) =>
  product
    ? sold(
        `id <> ?1 AND (coreIngredientId = ?2 OR categoryId = ?3 OR coreIngredientId IN
           (SELECT substituteId FROM ingredientSubstitutes WHERE ingredientId = ?2))
         ORDER BY coreIngredientId IS NOT ?2, coalesce((
           SELECT level FROM ingredientSubstitutes
           WHERE ingredientId = ?2 AND substituteId = coreIngredientId
         ), ${FARTHEST}), id`,
        product.id,
        product.coreIngredientId,
        product.categoryId,
      )
    : [];

function choicesFor(item: ListItem, shelf?: Shelf): Choice[] {
  if (!item.productId && !item.coreIngredientId) return choicesForText(item.title, shelf);
  if (!shelf) return [];
  return [
    { products: shelf.exact, isSure: true },
    { products: shelf.alike, isSure: false },
  ];
}

/** The food that an item is, or is only about. */
const foodOf = ({ productId, coreIngredientId, title }: ListItem) =>
  coreIngredientId ?? (productId ? undefined : coreIngredientIn(title)?.id);

/**
 * Everything on the list that isn't ticked yet. An item that only names a food ("milk") joins the entry of
 * a product of that food, if one is on the list.
 */
export function entriesOf(householdId: number): Entry[] {
  const items = listItems(householdId, 'onTheList AND NOT completed').map(item => ({
    item,
    food: foodOf(item),
  }));
  const products = new Map(
    productsWithIds(items.flatMap(({ item }) => item.productId ?? [])).map(product => [
      product.id,
      product,
    ]),
  );
  const shelfOf = shelvesOf(new Set(items.flatMap(({ food }) => food ?? [])));

  const entries = new Map<string, Entry>();
  const keyByFood = new Map<number, string>();
  const productsFirst = items.toSorted(
    (a, b) => Number(!a.item.productId) - Number(!b.item.productId),
  );
  for (const { item, food } of productsFirst) {
    const { productId, coreIngredientId } = item;
    const ownKey = productId
      ? `product ${productId}`
      : coreIngredientId
        ? `food ${coreIngredientId}`
        : `item ${item.id}`;
    const key = (!productId && coreIngredientId && keyByFood.get(coreIngredientId)) || ownKey;
    if (coreIngredientId && !keyByFood.has(coreIngredientId)) keyByFood.set(coreIngredientId, key);
    const known = entries.get(key);
    if (known) known.items.push(item);
    else {
      entries.set(key, {
        key,
        items: [item],
        wanted: products.get(productId ?? 0),
        choices: choicesFor(item, food ? shelfOf(food) : undefined),
      });
    }
  }
  return [...entries.values()];
}
