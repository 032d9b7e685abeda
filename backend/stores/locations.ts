import { all } from '../core/database.ts';
import { stableRandom } from './stableRandom.ts';
import type { Store } from './tables.ts';
import { type Place, placeOf, placesNamed, placesWithin } from './zipCodes.ts';

/** A branch of a retailer. Branches aren't stored but computed from the ZIP codes. */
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

declare module '../core/resolvers.ts' {
  interface Rows {
    StoreLocationNode: StoreLocation;
  }
}

/** `oneIn: 5` puts a branch into every fifth ZIP code, of the named states or of all. */
const BRANCHES: Record<string, { oneIn: number; states?: string }> = {
  Walmart: { oneIn: 5 },
  Target: { oneIn: 3 },
  Costco: { oneIn: 12 },
  Kroger: { oneIn: 5, states: 'AZ CO GA IL IN KY MI OH OR TN TX VA WA' },
  Meijer: { oneIn: 4, states: 'IL IN KY MI OH WI' },
  Albertsons: { oneIn: 5, states: 'AZ CA CO ID MT NV OR TX UT WA WY' },
  'Food Lion': { oneIn: 4, states: 'DE GA KY MD NC PA SC TN VA WV' },
  'H-E-B': { oneIn: 4, states: 'TX' },
};

const STREETS = ['Main Street', 'Market Street', 'Oak Avenue', 'River Road', 'Station Road'];

const ZIP_CODES = 100_000;

function branchIn({ zip, city, state }: Place, store: Store): StoreLocation | undefined {
  const number = stableRandom(Number(zip), store.id);
  const { oneIn, states = state } = BRANCHES[store.name] ?? { oneIn: 0 };
  if (!oneIn || number % oneIn > 0 || !states.includes(state)) return undefined;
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

const storesWithBranches = () => all<Store>('SELECT * FROM stores WHERE locationsAvailable');

export function locationById(id?: number | null) {
  if (!id) return undefined;
  const store = storesWithBranches().find(store => store.id === Math.floor(id / ZIP_CODES));
  const place = placeOf(String(id % ZIP_CODES).padStart(5, '0'));
  return store && place && branchIn(place, store);
}

const MILES_NEARBY = 12;
const MOST_PER_RETAILER = 3;
const MILES_BY_CAR = 40;

const nearby = new Map<string, Place[]>();

function placesNear(center: Place) {
  const known = nearby.get(center.zip);
  if (known) return known;
  const found = placesWithin(MILES_NEARBY, center);
  nearby.set(center.zip, found);
  return found;
}

/**
 * Returns the branches of each retailer at which a household with this ZIP code would shop, the
 * nearest first.
 */
export function locationsNear(zipCode?: string | null) {
  const center = placeOf(zipCode);
  if (!center) return [];
  return storesWithBranches().flatMap(store =>
    placesNear(center)
      .flatMap(place => branchIn(place, store) ?? [])
      .slice(0, MOST_PER_RETAILER),
  );
}

/** Returns a retailer's branches near a ZIP code or in a city. */
export function findLocations(store: Store, text: string) {
  const center = placeOf(text);
  const places = center ? placesWithin(MILES_BY_CAR, center) : placesNamed(text);
  return places.flatMap(place => branchIn(place, store) ?? []);
}

/**
 * Returns the nearest branch for an address that ends with a city and a state, or undefined if the
 * city is unknown.
 */
export function closestLocation(store: Store, address: string) {
  const [place] = placesNamed(address.split(',').slice(-2).join(','));
  if (!place) return undefined;
  return { location: findLocations(store, place.zip)[0] };
}
