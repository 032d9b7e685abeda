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
 * Reads the 40,000 ZIP codes when somebody first needs one. The file's first line is `exports.codes
 * = {…};`. Running the file, as the package does, would block the server for a second.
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

/**
 * "City National Bank", "Sears Roebuck", "Kansas Lottery", but not "Red Bank" and "Mountain Center"
 */
const COMPANY =
  /&|\b(airlines|assc|assoc|brm|card|co|comp?|corp|dept|express|fund|inc|ins|insurance|lending|lottery|mail|mastercard|return|sears|services?|svc|systems)\b|\b(amsouth|centerre|fargo|nat|national|natl|one|union|us) bank\b|\bbank of\b|(bell|continental|general|ny) telephone/i;

/** Companies with much mail have ZIP codes of their own. */
export const isCompany = ({ city }: Place) => COMPANY.test(city);

/** Returns the distance on a flat map, which is exact enough for the area of a shopping trip. */
function milesBetween(one: Place, other: Place) {
  const north = (one.latitude - other.latitude) * MILES_PER_DEGREE;
  const scale = Math.cos((one.latitude * Math.PI) / 180);
  const east = (one.longitude - other.longitude) * MILES_PER_DEGREE * scale;
  return Math.hypot(north, east);
}

/**
 * Leaves out ZIP codes of companies and post boxes, of which many have the same coordinates,
 * because shops are where people live.
 */
function withoutPostBoxes(found: Place[], center: Place) {
  const atPoint = Map.groupBy(found, ({ latitude, longitude }) => `${latitude} ${longitude}`);
  return found.filter(
    place =>
      place.zip === center.zip || atPoint.get(`${place.latitude} ${place.longitude}`)?.length === 1,
  );
}

/** Returns the places within this distance, the nearest first. */
export function placesWithin(miles: number, center: Place) {
  const near = Object.values(places())
    .map(place => ({ place, distance: milesBetween(center, place) }))
    .filter(({ distance }) => distance <= miles)
    .sort((one, other) => one.distance - other.distance)
    .map(({ place }) => place);
  return withoutPostBoxes(near, center);
}

/** Returns the places with a name such as "Portland" or "portland, or". */
export function placesNamed(text: string) {
  const [city, state = ''] = text.split(',').map(part => part.trim().toLowerCase());
  if (!city) return [];
  return Object.values(places()).filter(
    place =>
      place.city.toLowerCase().startsWith(city) && place.state.toLowerCase().startsWith(state),
  );
}
