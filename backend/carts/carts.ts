import { addRow, all, bestEffortWrite, one, writtenRows } from '../core/database/database.ts';
import type { Context } from '../core/graphql/context.ts';
import { letOthersGoFirst, type Turn } from '../core/processes/turns.ts';
import { notFound } from '../core/refusals/errors.ts';
import { listItems } from '../shopping/listItems.ts';
import { foodIdOf } from '../shopping/typedItem.ts';
import { usualLocations } from '../stores/nearby.ts';
import { type PaidPrice, paidPrices } from '../stores/paidPrices.ts';
import type { Store } from '../stores/tables.ts';
import { buildLines } from './cartBuilder.ts';
import type { Entry } from './choices.ts';
import { entriesOf } from './entries.ts';
import { readForAllCarts } from './prepareCarts.ts';
import type { Cart, StoredCart } from './tables.ts';

type Household = { id: number; preferredStoreId: number | null };

/**
 * Returns the retailers nearby that sell online, and the preferred one in any case, each with its
 * usual branch.
 */
function storesFor({ id, preferredStoreId }: Household) {
  const usual = usualLocations(id);
  return all<Store>('SELECT * FROM stores WHERE shoppingCartEnabled OR id = ?', preferredStoreId)
    .filter(store => usual.has(store.id) || store.id === preferredStoreId)
    .map(store => ({ store, usualLocationId: usual.get(store.id) ?? null }));
}

function storedCart(householdId: number, storeId: number) {
  const find = () =>
    one<StoredCart>(
      'SELECT * FROM carts WHERE householdId = ? AND storeId = ?',
      householdId,
      storeId,
    );
  const known = find();
  if (known) return known;
  bestEffortWrite(() => addRow('carts', { householdId, storeId }));
  return find();
}

type Nearby = ReturnType<typeof storesFor>[number];

function cartAt(
  householdId: number,
  { store, usualLocationId }: Nearby,
  paid: PaidPrice,
  entries: Entry[],
): Cart | undefined {
  const cart = storedCart(householdId, store.id);
  if (!cart) return undefined;
  const shop = { store, paid, locationId: cart.locationId ?? usualLocationId };
  const lines = buildLines(cart, shop, entries);
  const covered = new Set(lines.flatMap(({ items }) => items));
  const missingItems = entries.flatMap(({ items }) => items).filter(item => !covered.has(item));
  return { ...cart, ...shop, lines, missingItems };
}

/**
 * Reads what is remembered from then on: where the shops are, what they sell, and what the texts of
 * a long list mean. Others go first in between.
 */
async function readAhead(household: Household, turn?: Turn) {
  storesFor(household);
  await letOthersGoFirst(turn);
  for (const _ of readForAllCarts()) await letOthersGoFirst(turn);
  for (const item of listItems(household.id, 'onTheList AND NOT completed')) {
    foodIdOf(item);
    await letOthersGoFirst(turn);
  }
}

/**
 * Returns the carts at all retailers. Between them, the requests of others are answered, which
 * may change the list.
 */
export async function cartsOf(context: Context): Promise<Cart[]> {
  await readAhead(context.requireHousehold(), context.turn);
  context.renewUser();
  const household = context.requireHousehold();
  const paid = paidPrices(household.id);
  const carts: Cart[] = [];
  let entries = entriesOf(household.id);
  for (const nearby of storesFor(household)) {
    const written = writtenRows();
    await letOthersGoFirst(context.turn);
    if (writtenRows() > written) {
      // The user may have moved to another household.
      if (context.renewUser().householdId !== household.id) return cartsOf(context);
      entries = entriesOf(household.id);
    }
    const cart = cartAt(household.id, nearby, paid, entries);
    if (cart) carts.push(cart);
  }
  return carts;
}

export function cartOf(household: Household, cartId: unknown) {
  const cart = one<StoredCart>(
    'SELECT * FROM carts WHERE id = ? AND householdId = ?',
    Number(cartId),
    household.id,
  );
  const nearby = cart && storesFor(household).find(({ store }) => store.id === cart.storeId);
  if (!nearby) return undefined;
  const paid = paidPrices(household.id, cart.storeId);
  return cartAt(household.id, nearby, paid, entriesOf(household.id));
}

export const existingCart = (household: Household, cartId: unknown): Cart =>
  cartOf(household, cartId) ?? notFound('Cart');
