import { createRequire } from 'node:module';

export type Place = {
  zip: string;
  latitude: number;
  longitude: number;
  city: string;
  state: string;
};

type Places = { codes: Record<string, Place & { country: string }> };

let known: Map<string, Place> | undefined;

/** There are so many of them that they are read when somebody first asks for one. */
function places() {
  known ??= new Map(
    Object.entries((createRequire(import.meta.url)('zipcodes') as Places).codes).filter(
      ([, { country, latitude }]) => country === 'US' && latitude,
    ),
  );
  return known;
}

export const placeOf = (zipCode?: string | null) => places().get(zipCode?.trim() ?? '');

const MILES_PER_DEGREE = 69.1;

/** On a flat map, which is good enough for an area that one drives through to go shopping. */
function milesBetween(one: Place, other: Place) {
  const north = (one.latitude - other.latitude) * MILES_PER_DEGREE;
  const scale = Math.cos((one.latitude * Math.PI) / 180);
  const east = (one.longitude - other.longitude) * MILES_PER_DEGREE * scale;
  return Math.hypot(north, east);
}

/** The nearest first. */
export const placesWithin = (miles: number, center: Place) =>
  [...places().values()]
    .map(place => ({ place, distance: milesBetween(center, place) }))
    .filter(({ distance }) => distance <= miles)
    .sort((one, other) => one.distance - other.distance)
    .map(({ place }) => place);

/** "Portland" or "portland, or". */
export function placesNamed(text: string) {
  const [city, state = ''] = text.split(',').map(part => part.trim().toLowerCase());
  if (!city) return [];
  return [...places().values()].filter(
    place =>
      place.city.toLowerCase().startsWith(city) && place.state.toLowerCase().startsWith(state),
  );
}
