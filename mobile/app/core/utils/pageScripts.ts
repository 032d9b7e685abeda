// What scripts need that run in the pages of others' web sites.

/** A value as it stands in a script, also in one that is written into a page. */
export const inScript = (value: unknown) => JSON.stringify(value).replaceAll('<', '\\u003c');

const asFolder = (address: string) => `${address.replace(/\/$/, '')}/`;

/** Whether the page at `url` belongs to the site, not to one whose name only begins alike. */
export const isPageOf = (site: string, url: string) =>
  asFolder(url.replace(/[?#].*/s, '')).startsWith(asFolder(site));

/** The same, as a condition in a script: a web view runs its script in every page that it shows. */
export const isInPageOf = (site: string) =>
  `(location.origin + location.pathname + '/').indexOf(${inScript(asFolder(site))}) === 0`;
