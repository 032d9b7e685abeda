import type { Cookies, ForgetSites, ReadSiteCookies, WriteSiteCookies } from './siteCookies.types';

/** Browsers keep each site's cookies to itself: only a stand-in under our own address tells them. */
const isStandIn = (site: string) => site.startsWith(`${window.location.origin}/`);

export const readSiteCookies: ReadSiteCookies = async site => {
  if (!isStandIn(site)) return {};
  const answer = await fetch(`${site}/cookies`);
  return answer.ok ? ((await answer.json()) as Cookies) : {};
};

/** The browser keeps what a site sets by itself. */
export const writeSiteCookies: WriteSiteCookies = async () => {};

/** Stand-ins put their address before the keys of what their pages keep. */
function emptyStorageOf(site: string) {
  const { pathname } = new URL(site);
  const kept = Object.keys(localStorage).filter(key => key.startsWith(`${pathname} `));
  for (const key of kept) localStorage.removeItem(key);
}

export const forgetSites: ForgetSites = async sites => {
  const standIns = sites.filter(isStandIn);
  standIns.forEach(emptyStorageOf);
  await Promise.all(standIns.map(site => fetch(`${site}/cookies`, { method: 'DELETE' })));
};
