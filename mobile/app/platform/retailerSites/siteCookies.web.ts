import type { Cookies, ForgetSites, ReadSiteCookies, WriteSiteCookies } from './siteCookies.types';

/** Browsers don't reveal the cookies of other sites. Only the back end's stand-ins for them do. */
const isStandIn = (site: string) => site.startsWith(`${window.location.origin}/`);

export const readSiteCookies: ReadSiteCookies = async site => {
  if (!isStandIn(site)) return {};
  const answer = await fetch(`${site}/cookies`);
  return answer.ok ? ((await answer.json()) as Cookies) : {};
};

/** The browser stores a site's cookies by itself. */
export const writeSiteCookies: WriteSiteCookies = async () => {};

/** The stand-ins share one storage, so each begins its keys with its own path. */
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
