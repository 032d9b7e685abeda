import { column, scalar } from '../core/database/database.ts';
import type { Product } from '../products/tables.ts';
import { branchesNear } from './findLocations.ts';
import type { StoreLocation } from './locations.ts';
import { paidPrices } from './paidPrices.ts';
import { priceAt } from './prices.ts';
import { storeById } from './stores.ts';
import type { Store } from './tables.ts';

/** Returns the household's ZIP code, which is the same for all members. */
export const zipCodeOf = (householdId: number) =>
  scalar<string>`
    SELECT zipCode FROM users WHERE householdId = ${householdId} AND zipCode NOT NULL ORDER BY id`;

const sellsOnline = ({ hasDelivery, hasPickup }: StoreLocation) => hasDelivery || hasPickup;

/**
 * Returns the branch of each retailer at which the household shops, by the retailer's id: the
 * one that was chosen for a connection, or else the nearest. One that sells online comes
 * before those that don't.
 */
export function usualLocations(householdId: number) {
  const chosen = column<number>`
    SELECT storeLocationId FROM storeConnections WHERE householdId = ${householdId}
    AND storeLocationId NOT NULL`;
  return new Map(
    branchesNear(zipCodeOf(householdId)).flatMap(branches => {
      const online = branches.filter(sellsOnline);
      const branch = online.find(({ id }) => chosen.includes(id)) ?? online[0] ?? branches[0];
      return branch ? [[branch.storeId, branch.id] as const] : [];
    }),
  );
}

/** Returns the product's prices in the stores nearby, the cheapest first. */
export async function pricesNearby(householdId: number, product: Product) {
  const paid = paidPrices(householdId);
  const prices = [...usualLocations(householdId)].map(async ([storeId, locationId]) => {
    const store = (await storeById(storeId)) as Store;
    return {
      store,
      price: paid(storeId, product.id) ?? priceAt(store, product, locationId)?.price,
    };
  });
  return (await Promise.all(prices))
    .flatMap(({ store, price }) => (price ? { store, price } : []))
    .sort((one, other) => one.price - other.price);
}
