import CookieManager from '@preeternal/react-native-cookie-manager';
import type { Cookies, ForgetSites, ReadSiteCookies, WriteSiteCookies } from './siteCookies.types';
import { forgetSiteStorage } from './siteStorage';

const WEB_VIEWS = { iosCookieStore: 'webKit' } as const;

export const readSiteCookies: ReadSiteCookies = async site => {
  const [header, described] = await Promise.all([
    CookieManager.getCookieHeader(site, WEB_VIEWS),
    // On Android, one cookie without "=" makes this fail for all of them.
    CookieManager.get(site, WEB_VIEWS).catch((): Cookies => ({})),
  ]);
  const cookies = header.split('; ').flatMap(text => {
    const [name, ...rest] = text.split('=');
    // The described value may lack its quotes.
    return rest.length > 0 ? [{ ...described[name], name, value: rest.join('=') }] : [];
  });
  return Object.fromEntries(cookies.map(cookie => [cookie.name, cookie]));
};

/** Sites write "Wed, 09 Jun 2032 10:18:14 GMT", or older forms with hyphens. */
function isoDate(date?: string) {
  const time = Date.parse(date?.replace(/ (\d+)-(\w+)-(\d+) /, ' $1 $2 $3 ') ?? '');
  // Without a date, the cookie is kept until the site's session ends.
  return Number.isNaN(time) ? undefined : new Date(time).toISOString();
}

export const writeSiteCookies: WriteSiteCookies = async (site, cookies) => {
  // The phone refuses some cookies that browsers accept. That must not stop the others.
  await Promise.allSettled(
    Object.values(cookies).map((cookie: { name: string; value: string; expires?: string }) =>
      CookieManager.set(site, { ...cookie, expires: isoDate(cookie.expires) }, WEB_VIEWS),
    ),
  );
};

export const forgetSites: ForgetSites = async () => {
  await Promise.all([CookieManager.clearAllStores(), forgetSiteStorage()]);
};
