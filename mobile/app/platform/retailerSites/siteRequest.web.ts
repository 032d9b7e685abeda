import type { AskSite } from './siteRequest.types';
import { withinAnswerTime } from './withinAnswerTime';

/** Pages can't set a `Cookie` header. The browser adds the site's cookies itself. */
export const askSite: AskSite = ({ url, headers, referrer: _referrer, ...request }) =>
  withinAnswerTime(async signal => {
    const { Cookie: _, ...allowed } = headers;
    const options = { ...request, headers: allowed, signal };
    const answer = await fetch(url, { ...options, credentials: 'same-origin' });
    // The browser has already stored the cookies.
    return { status: answer.status, text: await answer.text(), setCookie: '' };
  });
