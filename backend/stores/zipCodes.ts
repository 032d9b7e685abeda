import { readFileSync } from 'node:fs';
import { createRequire } from 'node:module';

export type Place = {
  zip: string;
  latitude: number;
  longitude: number;
  city: string;
  state: string;
};

const file = createRequire(import.meta.url).resolve('zipcodes/lib/codes.js');

let known: Record<string, Place> | undefined;

/**
 * Read when somebody first asks for one: there are 40,000. The file's first line is `exports.codes = {…};`;
 * to run it as the package does would keep everybody waiting for a second.
 */
function places() {
  if (known) return known;
  const [line] = readFileSync(file, 'utf8').split('\n', 1);
  known = JSON.parse(line.slice(line.indexOf('{'), -1)) as Record<string, Place>;
  return known;
}

export function placeOf(zipCode?: string | null): Place | undefined {
  const zip = zipCode?.trim() ?? '';
  return /^\d{5}$/.test(zip) ? places()[zip] : undefined;
}

const MILES_PER_DEGREE = 69.1;

/** On a flat map, which is good enough for an area that one drives through to go shopping. */
function milesBetween(one: Place, other: Place) {
  const north = (one.latitude - other.latitude) * MILES_PER_DEGREE;
  const scale = Math.cos((one.latitude * Math.PI) / 180);
  const east = (one.longitude - other.longitude) * MILES_PER_DEGREE * scale;
  return Math.hypot(north, east);
}

/** Leaves out ZIP codes of companies and post boxes (many at the same point): shops are where people live. */
function withoutPostBoxes(found: Place[], center: Place) {
  const atPoint = Map.groupBy(found, ({ latitude, longitude }) => `${latitude} ${longitude}`);
  return found.filter(
    place =>
      place.zip === center.zip || atPoint.get(`${place.latitude} ${place.longitude}`)?.length === 1,
  );
}

/** The nearest first. */
export function placesWithin(miles: number, center: Place) {
  const near = Object.values(places())
    .map(place => ({ place, distance: milesBetween(center, place) }))
    .filter(({ distance }) => distance <= miles)
    .sort((one, other) => one.distance - other.distance)
    .map(({ place }) => place);
  return withoutPostBoxes(near, center);
}

/** "Portland" or "portland, or". */
export function placesNamed(text: string) {
  const [city, state = ''] = text.split(',').map(part => part.trim().toLowerCase());
  if (!city) return [];
  return Object.values(places()).filter(
    place =>
      place.city.toLowerCase().startsWith(city) && place.state.toLowerCase().startsWith(state),
  );
}
