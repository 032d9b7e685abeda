// Helpers for scripts that run inside other companies' web pages.

/** Writes a value as JavaScript source that is also safe inside a <script> element. */
export const inScript = (value: unknown) => JSON.stringify(value).replaceAll('<', '\\u003c');

const asFolder = (address: string) => `${address.replace(/\/$/, '')}/`;

/**
 * Whether the page belongs to the site. A site whose address only starts with the same letters
 * doesn't count.
 */
export const isPageOf = (site: string, url: string) =>
  asFolder(url.replace(/[?#].*/s, '')).startsWith(asFolder(site));

/**
 * The same check as JavaScript source, because a web view runs its script in every page that it
 * shows.
 */
export const isInPageOf = (site: string) =>
  `(location.origin + location.pathname + '/').indexOf(${inScript(asFolder(site))}) === 0`;
