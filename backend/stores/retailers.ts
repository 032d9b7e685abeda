import { addRow, changeRow, one } from '../core/database/database.ts';
import { settings } from '../core/settings.ts';
import { aboutStore, type Retailer, STORES } from './retailerList.ts';
import type { Store } from './tables.ts';

type Named = Pick<Store, 'name'>;

/**
 * Returns whether everybody may fill a customer's cart. Otherwise, only the retailer's partners
 * may.
 */
export const isCartOpen = ({ name }: Named) => aboutStore(name)?.cart?.filledBy === 'everybody';

/**
 * Returns whether the customer has to allow the application to fill their cart, on the retailer's
 * own page.
 */
export const asksForConsent = ({ name }: Named) =>
  aboutStore(name)?.cart?.filledBy === 'allowed partners';

export const logoOf = (storeName: string) =>
  `assets/stores/${storeName.toLowerCase().replace(/[^a-z]+/g, '-')}.png`;

function rowFor({ name, url, signInPath, purchases, branches, cart }: Retailer) {
  return {
    name,
    url,
    signInPath,
    imageLink: `/static/${logoOf(name)}`,
    canRequest: true,
    // Outside the demonstration, orders come only from retailers whose customers sign in on the
    // retailer's own page, on their device.
    canScrape: signInPath !== null || settings.isDemo,
    nativeWebviewConnectEnabled: signInPath !== null,
    nativeWebviewImportEnabled: signInPath !== null,
    importOnline: true,
    importInstore: purchases === 'online and in shops',
    locationless: purchases === 'online',
    locationsAvailable: branches !== null,
    shoppingCartEnabled: cart !== null,
    imapiBroken: false,
  };
}

/** Runs at every start, so that older databases get this version's data about the retailers. */
export function updateRetailers() {
  for (const store of STORES) {
    const known = one<{ id: number }>`SELECT id FROM stores WHERE name = ${store.name}`;
    if (known) changeRow('stores', known.id, rowFor(store));
    else addRow('stores', rowFor(store));
  }
}
