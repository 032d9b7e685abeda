import { addRow, all, noteInPassing, run, transaction } from '../core/database.ts';
import { roundToCents } from '../core/roundToCents.ts';
import { CONTAINERS } from '../products/kitchenUnits.ts';
import { productsWithIds } from '../products/productLists.ts';
import type { Product } from '../products/tables.ts';
import type { ListItem } from '../shopping/tables.ts';
import type { Entry } from './entries.ts';
import { type Offer, offerAt, type Shop } from './offers.ts';
import type { CartLine, StoredCart, StoredLine } from './tables.ts';

const MOST_OF_ONE = 99;

/**
 * Returns how many packages cover the items' amounts, or 0 if the amounts or the package's size are
 * unknown. Whoever types "2 cartons eggs" gets two packages, whatever they weigh. What a recipe needs
 * is weighed, if possible.
 */
function packagesFor(items: ListItem[], { quantityInGramsOrMl: size }: Product) {
  const sum = (amounts: (number | null)[]) =>
    amounts.reduce<number>((total, amount) => total + (amount ?? 0), 0);
  const { counted = [], weighed = [] } = Object.groupBy(items, item =>
    CONTAINERS.has(item.unitName) && !(item.itemType === 'RECIPE' && item.quantityInGramsOrMl)
      ? 'counted'
      : 'weighed',
  );
  const packages = Math.ceil(sum(counted.map(({ quantity }) => quantity)));
  const grams = sum(weighed.map(item => item.quantityInGramsOrMl));
  return packages + (size ? Math.ceil(grams / size - 0.05) : 0);
}

const kindOf = ({ productId, itemType }: ListItem) =>
  productId ? 'products' : itemType === 'RECIPE' ? 'recipes' : 'foods';

/**
 * Returns as many packages as people have asked for, or as many as hold the same amount if the
 * product has another size. What recipes need of the food is taken from the products on the list.
 * More packages are added only if those don't suffice.
 */
function quantityOf({ items, wanted }: Entry, product: Product) {
  const { products = [], foods = [], recipes = [] } = Object.groupBy(items, kindOf);
  const pieces = Math.ceil(products.reduce((sum, { quantity }) => sum + (quantity ?? 1), 0));
  const isOtherSize = wanted && product.id !== wanted.id;
  const asked =
    (isOtherSize && packagesFor([...products, ...foods], product)) ||
    pieces + packagesFor(foods, product);
  const needed = packagesFor([...foods, ...recipes], product);
  return Math.min(Math.max(asked, needed, 1), MOST_OF_ONE);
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
function bestOffer(entry: Entry, shop: Shop): BestOffer | undefined {
  const wanted = entry.wanted && offerAt(shop, entry.wanted);
  if (wanted) return { ...wanted, isSure: true };
  const costOf = ({ product, price }: Offer) => price * quantityOf(entry, product);
  for (const { products, isSure, isByName } of entry.choices) {
    const offers = products.flatMap(product => offerAt(shop, product) ?? []);
    if (!isByName) offers.sort((one, other) => costOf(one) - costOf(other));
    if (offers.length > 0) return { ...offers[0], isSure };
  }
  return undefined;
}

const chosenProducts = (lines: StoredLine[]) =>
  new Map(
    productsWithIds(lines.flatMap(({ productId }) => productId ?? [])).map(product => [
      product.id,
      product,
    ]),
  );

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
  const chosen = chosenProducts(stored);
  const byEntry = new Map(stored.map(line => [line.entry, line]));
  return entries.flatMap(entry => {
    const line = byEntry.get(entry.key);
    if (!line || entry.items.length === 0) return [];
    const choice = chosen.get(line.productId ?? 0);
    const chosenOffer = choice && offerAt(shop, choice);
    const offer = chosenOffer ? { ...chosenOffer, isSure: true } : bestOffer(entry, shop);
    if (!offer) return [];
    const { product, price, discount, isSure } = offer;
    const needed = quantityOf(entry, product);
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
