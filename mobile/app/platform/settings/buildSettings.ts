import { appConfig } from './appConfig';
import type { Settings } from './settings.types';

const buildSettings = appConfig.extra;

/** The stand-ins for retailers' sites are given as a path, because they are on the back end. */
const siteFrom = (site: string, backEnd: string) => (site.startsWith('/') ? backEnd + site : site);

const sitesFrom = <Sites extends Record<string, string>>(sites: Sites, backEnd: string) =>
  Object.fromEntries(
    Object.entries(sites).map(([name, site]) => [name, siteFrom(site, backEnd)]),
  ) as Sites;

export function settingsFor(nearestBackEnd: string): Settings {
  const { apiLocation = `${nearestBackEnd}/graphql` } = buildSettings;
  const backEnd = apiLocation.replace(/\/graphql$/, '');
  return {
    ...buildSettings,
    apiLocation,
    bucketUrl: buildSettings.bucketUrl ?? `${backEnd}/static/`,
    addressEchoUrl: buildSettings.addressEchoUrl ?? `${backEnd}/address`,
    websiteUrl: buildSettings.websiteUrl ?? backEnd,
    walmartCartLink: siteFrom(buildSettings.walmartCartLink, backEnd),
    retailerSites: sitesFrom(buildSettings.retailerSites, backEnd),
    storeSites: sitesFrom(buildSettings.storeSites, backEnd),
  };
}
