import { addRow, changeRow, one } from '../core/database/database.ts';
import { settings } from '../core/settings.ts';
import { isImported, retailerOf } from './banners.ts';
import { FEATURES, RETAILERS, type Retailer } from './retailerList.ts';
import type { Store } from './tables.ts';

/**
 * Returns whether the customer has to allow the application to fill their cart, on the retailer's
 * own page.
 */
export const asksForConsent = ({ name }: Pick<Store, 'name'>) => name === 'Kroger';

/**
 * Outside the demonstration, orders come only from retailers whose customers sign in on the
 * retailer's own page, on their device.
 */
function offered({ name, features }: Retailer): Retailer['features'] {
  if (isImported(retailerOf(name)))
    return [...features, 'nativeWebviewConnectEnabled', 'nativeWebviewImportEnabled'];
  return settings.isDemo ? features : features.filter(feature => feature !== 'canScrape');
}

/** Runs at every start, so that older databases get this version's data about the retailers. */
export function updateRetailers() {
  for (const entry of RETAILERS) {
    const { name, url, signInPath } = entry;
    const retailer = {
      name,
      url,
      signInPath,
      canRequest: true,
      imageLink: `/static/assets/stores/${name.toLowerCase().replace(/[^a-z]+/g, '-')}.png`,
      ...Object.fromEntries(FEATURES.map(feature => [feature, offered(entry).includes(feature)])),
    };
    const known = one<{ id: number }>('SELECT id FROM stores WHERE name = ?', name);
    if (known) changeRow('stores', known.id, retailer);
    else addRow('stores', retailer);
  }
}
