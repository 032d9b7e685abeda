import { aboutStore } from './retailerList.ts';
import { seededRandom } from './seededRandom.ts';
import type { Store } from './tables.ts';
import { isCompany, type Place } from './zipCodes.ts';

// Nobody gives away where the retailers have their branches, so these are invented. Whoever has a
// source replaces `branchIn`, from which everything else about branches follows.

/** A branch of a retailer. */
export type StoreLocation = {
  id: number;
  storeId: number;
  name: string;
  address: string;
  city: string;
  state: string;
  zipCode: string;
  phoneNumber: string;
  hasDelivery: boolean;
  hasPickup: boolean;
  storeIdNumber: string;
  targetStoreIdNumber?: string;
};

declare module '../core/graphql/resolvers.ts' {
  interface Rows {
    StoreLocationNode: StoreLocation;
  }
}

const STREETS = ['Main Street', 'Market Street', 'Oak Avenue', 'River Road', 'Station Road'];

/** A branch's id is that of its retailer, followed by the five digits of the ZIP code. */
export const ZIP_CODES = 100_000;

/** Returns the retailer's branch in the area of a ZIP code, if there is one. */
export function branchIn(place: Place, store: Store): StoreLocation | undefined {
  const { zip, city, state } = place;
  const number = seededRandom(Number(zip), store.id);
  const { oneIn, states = state } = aboutStore(store.name)?.branches ?? { oneIn: 0 };
  if (!oneIn || number % oneIn > 0 || !states.includes(state) || isCompany(place)) return undefined;
  const detail = Math.floor(number / oneIn);
  const storeIdNumber = String(1000 + (detail % 8000));
  return {
    id: store.id * ZIP_CODES + Number(zip),
    storeId: store.id,
    name: `${store.name} ${city}`,
    address: `${100 + (detail % 8900)} ${STREETS[detail % STREETS.length]}`,
    city,
    state,
    zipCode: zip,
    phoneNumber: `(555) 555-01${String(detail % 100).padStart(2, '0')}`,
    // A few branches have no delivery.
    hasDelivery: detail % 7 > 1,
    hasPickup: detail % 7 > 0,
    storeIdNumber,
    targetStoreIdNumber: store.name === 'Target' ? storeIdNumber : undefined,
  };
}
