import { withinTime } from '../services/withinTime';
import type { AskSite } from './siteRequest.types';

const LONGEST_ANSWER_MS = 60_000;

export const askSite: AskSite = ({ url, ...request }) =>
  withinTime(LONGEST_ANSWER_MS, async signal => {
    const answer = await fetch(url, { ...request, credentials: 'omit', mode: 'cors', signal });
    return {
      status: answer.status,
      text: await answer.text(),
      setCookie: answer.headers.get('set-cookie') ?? '',
    };
  });
