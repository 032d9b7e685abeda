import type { AskSite } from './siteRequest.types';

/** A page may not write a `Cookie` header: the browser adds the site's cookies itself. */
export const askSite: AskSite = async ({ url, headers, referrer: _referrer, ...request }) => {
  const { Cookie: _, ...allowed } = headers;
  const answer = await fetch(url, { ...request, headers: allowed, credentials: 'same-origin' });
  // The browser has kept the cookies already.
  return { status: answer.status, text: await answer.text(), setCookie: '' };
};
