import type { Maybe } from '../core/utils/maybe';
import { extractRootDomain, isWebAddress } from '../core/utils/text';

// By these the site's owner sees who its visitors are.
const VISITOR = 'utm_source=larderix-app&utm_medium=larderix-recipe-viewer';
const NO_PAGE = 'this-should-be-a-404';

const NOT_FOUND = '404';
const HEAD_APPEARS_MS = 200;

/** The web page that a recipe was taken from. */
export function sourceAddress(sourceUrl: Maybe<string>) {
  const [page, ...place] = (isWebAddress(sourceUrl) ? sourceUrl : NO_PAGE).split('#');
  return [`${page}${page.includes('?') ? '&' : '?'}${VISITOR}`, ...place].join('#');
}

/** Runs inside the page: one large recipe site answers with an ordinary page when it has lost a recipe. */
export const NOT_FOUND_PROBE = `
  setTimeout(function () {
    var head = document.head;
    if (head && head.textContent.trim() === 'Error 404 - Not Found') {
      window.ReactNativeWebView.postMessage('${NOT_FOUND}');
    }
  }, ${HEAD_APPEARS_MS});
  true;
`;

/** Any page that the user has gone on to can post messages: only the recipe's own site is believed. */
export const tellsNotFound = (
  { data, url }: { data: string; url: string },
  sourceUrl: Maybe<string>,
) =>
  data === NOT_FOUND &&
  isWebAddress(sourceUrl) &&
  extractRootDomain(url) === extractRootDomain(sourceUrl);
