import { productsWithIds } from '../products/productLists.ts';
import type { Product } from '../products/tables.ts';
import { listItems } from '../shopping/listItems.ts';
import type { ListItem } from '../shopping/tables.ts';
import { productsNamed, sold } from './offers.ts';

/** Something to buy: the items of the list that one line of a cart fills, and what could fill it. */
export type Entry = {
  /** Stays the same while the list changes around it. */
  key: string;
  items: ListItem[];
  /** The very product that was asked for. */
  wanted?: Product;
  candidates: Product[];
  /** The kind of food was guessed from the text. */
  isGuess: boolean;
};

/**
 * Everything on the list that isn't ticked yet. An item that only names a food ("milk") joins the entry of
 * a product of that food, if one is on the list.
 */
export function entriesOf(householdId: number): Entry[] {
  const items = listItems(householdId, 'onTheList AND NOT completed');
  const products = new Map(
    productsWithIds(items.flatMap(item => item.productId ?? [])).map(product => [
      product.id,
      product,
    ]),
  );
  const byFood = Map.groupBy(
    sold(
      'coreIngredientId IN (SELECT value FROM json_each(?))',
      JSON.stringify(items.flatMap(item => item.coreIngredientId ?? [])),
    ),
    product => product.coreIngredientId,
  );

  const entries = new Map<string, Entry>();
  const keyByFood = new Map<number, string>();
  const productsFirst = items.toSorted((a, b) => Number(!a.productId) - Number(!b.productId));
  for (const item of productsFirst) {
    const { productId, coreIngredientId: food } = item;
    const ownKey = productId ? `product ${productId}` : food ? `food ${food}` : `item ${item.id}`;
    const key = (!productId && food && keyByFood.get(food)) || ownKey;
    if (food && !keyByFood.has(food)) keyByFood.set(food, key);
    const known = entries.get(key);
    if (known) known.items.push(item);
    else {
      entries.set(key, {
        key,
        items: [item],
        wanted: products.get(productId ?? 0),
        candidates: food ? (byFood.get(food) ?? []) : productId ? [] : productsNamed(item.title),
        isGuess: !food && !productId,
      });
    }
  }
  return [...entries.values()];
}
