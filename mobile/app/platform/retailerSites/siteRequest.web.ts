import type { AskSite } from './siteRequest.types';

/** Pages can't set a `Cookie` header. The browser adds the site's cookies itself. */
export const askSite: AskSite = async ({ url, headers, referrer: _referrer, ...request }) => {
  const { Cookie: _, ...allowed } = headers;
  const answer = await fetch(url, { ...request, headers: allowed, credentials: 'same-origin' });
  // The browser has already stored the cookies.
  return { status: answer.status, text: await answer.text(), setCookie: '' };
};
