import { notFound } from './errors.ts';

// Requests contain ids as texts, and the database has numbers.

/** Returns an id as a number. Any text that isn't one is answered with "not found". */
export const idOf = (text: string, what: string) =>
  /^\d+$/.test(text) ? Number(text) : notFound(what);

/** Returns ids as numbers. Texts that aren't ids find nothing. */
export const idsOf = (texts?: readonly (string | number | null)[] | null) =>
  (texts ?? []).map(Number);
