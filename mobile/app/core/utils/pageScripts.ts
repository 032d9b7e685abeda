// Helpers for scripts that run inside other companies' web pages.

/** Writes a value as JavaScript source that is also safe inside a <script> element. */
export const inScript = (value: unknown) => JSON.stringify(value).replaceAll('<', '\\u003c');

const asFolder = (address: string) => `${address.replace(/\/$/, '')}/`;

/** Whether a page with this origin, such as "https://shop.example", belongs to the site. */
export const isOriginOf = (site: string, origin: string) =>
  !!origin && /^https?:\/\/[^/?#]+/.exec(site)?.[0] === origin;

/**
 * Whether the open page belongs to the site, as JavaScript source: a web view runs its script in
 * every page that it shows.
 */
export const isInPageOf = (site: string) =>
  `(location.origin + location.pathname + '/').indexOf(${inScript(asFolder(site))}) === 0`;
