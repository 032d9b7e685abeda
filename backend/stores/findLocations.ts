import { all } from '../core/database/database.ts';
import { branchIn, ZIP_CODES } from './locations.ts';
import type { Store } from './tables.ts';
import { type Place, placeOf, placesNamed, placesWithin } from './zipCodes.ts';

const storesWithBranches = () => all<Store>`SELECT * FROM stores WHERE locationsAvailable`;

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

/** Returns all branches of each retailer near a ZIP code, the nearest first. */
export function branchesNear(zipCode?: string | null) {
  const center = placeOf(zipCode);
  if (!center) return [];
  const places = placesNear(center);
  return storesWithBranches().map(store => places.flatMap(place => branchIn(place, store) ?? []));
}

/**
 * Returns the branches of each retailer at which a household with this ZIP code would shop, the
 * nearest first.
 */
export const locationsNear = (zipCode?: string | null) =>
  branchesNear(zipCode).flatMap(branches => branches.slice(0, MOST_PER_RETAILER));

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
