import { memoize } from '../memoize.ts';

/**
 * Returns the name by which everybody calls a time zone, or an empty text if this server doesn't
 * know it. A device may report one that is too new, and a stranger any text.
 */
export const timeZoneNamed = memoize((text: string) => {
  try {
    return new Intl.DateTimeFormat('en', { timeZone: text }).resolvedOptions().timeZone;
  } catch {
    return '';
  }
});

/**
 * Returns the user's time zone, or the usual one until it is known. Earlier versions stored any
 * text.
 */
export const timeZoneOr = (usual: string, timeZone: string | null) =>
  timeZoneNamed(timeZone ?? '') || usual;
