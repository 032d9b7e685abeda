import type { Cookies, ReadSiteCookies } from './siteCookies.types';

/** Browsers keep each site's cookies to itself: only a stand-in under our own address tells them. */
export const readSiteCookies: ReadSiteCookies = async site => {
  if (!site.startsWith(`${window.location.origin}/`)) return {};
  const answer = await fetch(`${site}/cookies`);
  return answer.ok ? ((await answer.json()) as Cookies) : {};
};
