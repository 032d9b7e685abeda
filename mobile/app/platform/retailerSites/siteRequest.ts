import type { AskSite } from './siteRequest.types';

export const askSite: AskSite = async ({ url, ...request }) => {
  const answer = await fetch(url, { ...request, credentials: 'omit', mode: 'cors' });
  return {
    status: answer.status,
    text: await answer.text(),
    setCookie: answer.headers.get('set-cookie') ?? '',
  };
};
