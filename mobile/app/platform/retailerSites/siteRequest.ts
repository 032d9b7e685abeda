import type { AskSite } from './siteRequest.types';
import { withinAnswerTime } from './withinAnswerTime';

export const askSite: AskSite = ({ url, ...request }) =>
  withinAnswerTime(async signal => {
    const answer = await fetch(url, { ...request, credentials: 'omit', mode: 'cors', signal });
    return {
      status: answer.status,
      text: await answer.text(),
      setCookie: answer.headers.get('set-cookie') ?? '',
    };
  });
