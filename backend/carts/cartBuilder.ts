import { addRow, all, noteInPassing, run, transaction } from '../core/database.ts';
import { roundToCents } from '../core/roundToCents.ts';
import { productsById } from '../products/productLists.ts';
import type { Product } from '../products/tables.ts';
import { isCountedInPackages } from '../shopping/listItems.ts';
import type { ListItem } from '../shopping/tables.ts';
import type { Entry } from './entries.ts';
import { type Offer, offerAt, type Shop } from './offers.ts';
import type { CartLine, StoredCart, StoredLine } from './tables.ts';

const MOST_OF_ONE = 99;

type Amount = { gramsOrMl: number; packages: number };

/** Adds up the items' amounts. What a recipe needs is weighed, if possible. */
function amountOf(items: ListItem[]): Amount {
  const sum = (amounts: (number | null)[]) =>
    amounts.reduce<number>((total, amount) => total + (amount ?? 0), 0);
  const { counted = [], weighed = [] } = Object.groupBy(items, item =>
    isCountedInPackages(item) && !(item.itemType === 'RECIPE' && item.quantityInGramsOrMl)
      ? 'counted'
      : 'weighed',
  );
  return {
    gramsOrMl: sum(weighed.map(item => item.quantityInGramsOrMl)),
    packages: Math.ceil(sum(counted.map(({ quantity }) => quantity))),
  };
}

/** Returns how many packages hold the amount, or 0 if it or the package's size is unknown. */
const packagesFor = ({ gramsOrMl, packages }: Amount, { quantityInGramsOrMl: size }: Product) =>
  packages + (size ? Math.ceil(gramsOrMl / size - 0.05) : 0);

const kindOf = ({ productId, itemType }: ListItem) =>
  productId ? 'products' : itemType === 'RECIPE' ? 'recipes' : 'foods';

/**
 * Returns a function that tells how many packages of a product are needed: as many as people have
 * asked for, or as many as hold the same amount if the product has another size. What recipes need of
 * the food is taken from the products on the list. More packages are added only if those don't
 * suffice.
 */
function quantitiesFor({ items, wanted }: Entry) {
  const { products = [], foods = [], recipes = [] } = Object.groupBy(items, kindOf);
  const pieces = Math.ceil(products.reduce((sum, { quantity }) => sum + (quantity ?? 1), 0));
  const [askedFor, ofFoods, cooked] = [[...products, ...foods], foods, [...foods, ...recipes]].map(
    amountOf,
  );
  return (product: Product) => {
    const isOtherSize = wanted && product.id !== wanted.id;
    const asked =
      (isOtherSize && packagesFor(askedFor, product)) || pieces + packagesFor(ofFoods, product);
    return Math.min(Math.max(asked, packagesFor(cooked, product), 1), MOST_OF_ONE);
  };
}

/**
 * Returns the chosen quantity, or more if the list now needs more than it did at the time of the
 * choice. Someone who chose fewer packages than needed has the rest at home.
 */
function quantityInCart({ quantity: chosen, neededThen }: StoredLine, needed: number) {
  if (!chosen) return needed;
  const atHome = Math.max((neededThen ?? needed) - chosen, 0);
  return Math.max(chosen, needed - atHome);
}

type BestOffer = Offer & { isSure: boolean };

/**
 * Returns the requested product if the shop sells it, or else the one with which the entry costs
 * least.
 */
function bestOffer(
  entry: Entry,
  shop: Shop,
  quantityOf: (product: Product) => number,
): BestOffer | undefined {
  const wanted = entry.wanted && offerAt(shop, entry.wanted);
  if (wanted) return { ...wanted, isSure: true };
  const costOf = ({ product, price }: Offer) => price * quantityOf(product);
  const cheapest = (offers: Offer[]) => {
    const costs = offers.map(costOf);
    return offers[costs.indexOf(Math.min(...costs))];
  };
  for (const { products, isSure, isByName } of entry.choices) {
    const offers = products.flatMap(product => offerAt(shop, product) ?? []);
    if (offers.length > 0) return { ...(isByName ? offers[0] : cheapest(offers)), isSure };
  }
  return undefined;
}

/**
 * Returns a row for each entry, whose id is the id of the cart item. Rows of entries that are no
 * longer on the list are deleted.
 */
function storedLines({ id: cartId }: StoredCart, entries: Entry[]) {
  const read = () => all<StoredLine>('SELECT * FROM cartLines WHERE cartId = ?', cartId);
  const known = new Set(read().map(({ entry }) => entry));
  const wanted = new Set(entries.map(({ key }) => key));
  if (known.symmetricDifference(wanted).size > 0) {
    const update = () => {
      for (const entry of wanted.difference(known)) addRow('cartLines', { cartId, entry });
      run(
        'DELETE FROM cartLines WHERE cartId = ? AND entry NOT IN (SELECT value FROM json_each(?))',
        cartId,
        JSON.stringify([...wanted]),
      );
    };
    noteInPassing(() => transaction(update));
  }
  return read();
}

/**
 * Returns the lines of a cart: one product for each entry of the list for which the retailer sells
 * something.
 */
export function buildLines(cart: StoredCart, shop: Shop, entries: Entry[]): CartLine[] {
  const stored = storedLines(cart, entries);
  const chosen = productsById(stored.flatMap(({ productId }) => productId ?? []));
  const byEntry = new Map(stored.map(line => [line.entry, line]));
  return entries.flatMap(entry => {
    const line = byEntry.get(entry.key);
    if (!line || entry.items.length === 0) return [];
    const quantityOf = quantitiesFor(entry);
    const choice = chosen.get(line.productId ?? 0);
    const chosenOffer = choice && offerAt(shop, choice);
    const offer = chosenOffer
      ? { ...chosenOffer, isSure: true }
      : bestOffer(entry, shop, quantityOf);
    if (!offer) return [];
    const { product, price, discount, isSure } = offer;
    const needed = quantityOf(product);
    const quantity = quantityInCart(line, needed);
    return {
      id: line.id,
      product,
      storeId: shop.store.id,
      quantity,
      needed,
      isQuantityChosen: line.quantity !== null,
      price: roundToCents(price * quantity),
      discount: discount && roundToCents(discount * quantity),
      swapped: Boolean(chosenOffer),
      manuallyRemoved: Boolean(line.manuallyRemoved),
      uncertain: !isSure || quantity > (line.quantity ?? quantity),
      items: entry.items,
    };
  });
}
