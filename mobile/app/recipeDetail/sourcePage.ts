import type { Maybe } from '../core/utils/maybe';
import { extractRootDomain, isWebAddress } from '../core/utils/webAddress';

// Tells the site's owner where the visitors come from.
const VISITOR = 'utm_source=larderix-app&utm_medium=larderix-recipe-viewer';
const NO_PAGE = 'this-should-be-a-404';

const NOT_FOUND = '404';
const HEAD_APPEARS_MS = 200;

/** Returns the address of the web page from which a recipe was imported. */
export function sourceAddress(sourceUrl: Maybe<string>) {
  const [page, ...place] = (isWebAddress(sourceUrl) ? sourceUrl : NO_PAGE).split('#');
  return [`${page}${page.includes('?') ? '&' : '?'}${VISITOR}`, ...place].join('#');
}

/**
 * A script for the recipe's page. One large site reports a missing recipe only in the page's text,
 * and not with a status code.
 */
export const NOT_FOUND_PROBE = `
  setTimeout(function () {
    var head = document.head;
    if (head && head.textContent.trim() === 'Error 404 - Not Found') {
      window.ReactNativeWebView.postMessage('${NOT_FOUND}');
    }
  }, ${HEAD_APPEARS_MS});
  true;
`;

/** Any page can post messages, so only those from the recipe's own site count. */
export const tellsNotFound = (
  { data, origin }: { data: string; origin: string },
  sourceUrl: Maybe<string>,
) =>
  data === NOT_FOUND &&
  isWebAddress(sourceUrl) &&
  extractRootDomain(origin) === extractRootDomain(sourceUrl);
