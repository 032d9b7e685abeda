import { addRow, changeRow, one } from '../core/database/database.ts';
import { settings } from '../core/settings.ts';
import { BANNERS, isImported, retailerOf } from './banners.ts';
import type { Store } from './tables.ts';

const FEATURES = [
  'canScrape',
  'imapiBroken',
  'shoppingCartEnabled',
  'importOnline',
  'importInstore',
  'locationsAvailable',
  'locationless',
  'nativeWebviewConnectEnabled',
  'nativeWebviewImportEnabled',
] as const;
type Feature = (typeof FEATURES)[number];

type Retailer = { name: string; url: string; signInPath?: string; features: Feature[] };

const ordersAndReceipts: Feature[] = ['canScrape', 'importOnline', 'importInstore'];
const shopWithBranches: Feature[] = [...ordersAndReceipts, 'locationsAvailable'];
const supermarket: Feature[] = [...shopWithBranches, 'shoppingCartEnabled'];
const onlineShop: Feature[] = ['canScrape', 'importOnline', 'locationless'];

/** Add new retailers at the end, because the position is the id, which devices store. */
const RETAILERS: Retailer[] = [
  {
    name: 'Walmart',
    url: 'https://www.walmart.com',
    signInPath: '/account/login',
    features: supermarket,
  },
  {
    name: 'Kroger',
    url: 'https://www.kroger.com',
    signInPath: '/signin',
    features: supermarket,
  },
  {
    name: 'Target',
    url: 'https://www.target.com',
    signInPath: '/login',
    features: supermarket,
  },
  { name: 'Meijer', url: 'https://www.meijer.com', features: supermarket },
  {
    name: 'Albertsons',
    url: 'https://www.albertsons.com',
    signInPath: '/account/sign-in.html',
    features: supermarket,
  },
  { name: 'Food Lion', url: 'https://www.foodlion.com', features: supermarket },
  {
    name: 'H-E-B',
    url: 'https://www.heb.com',
    signInPath: '/my-account/login',
    features: supermarket,
  },
  {
    name: 'Costco',
    url: 'https://www.costco.com',
    signInPath: '/LogonForm',
    features: shopWithBranches,
  },
  {
    name: 'Giant Eagle',
    url: 'https://shop.gianteagle.com',
    signInPath: '/login',
    features: ordersAndReceipts,
  },
  {
    name: 'Instacart',
    url: 'https://www.instacart.com',
    signInPath: '/login',
    features: onlineShop,
  },
  {
    name: 'Amazon',
    url: 'https://www.amazon.com',
    signInPath: '/ap/signin',
    features: onlineShop,
  },
  {
    name: "Sam's Club",
    url: 'https://www.samsclub.com',
    signInPath: '/login',
    features: ordersAndReceipts,
  },
  ...banners('Kroger', '/signin'),
  ...banners('Albertsons', '/account/sign-in.html'),
];

/**
 * Returns whether the customer has to allow the application to fill their cart, on the retailer's
 * own page.
 */
export const asksForConsent = ({ name }: Pick<Store, 'name'>) => name === 'Kroger';

/**
 * Returns the retailer's other brand names as stores without carts, so that users can find them by
 * name.
 */
function banners(retailer: string, signInPath: string): Retailer[] {
  return Object.entries(BANNERS[retailer]).map(([name, domain]) => ({
    name,
    url: `https://www.${domain}`,
    signInPath,
    features: ordersAndReceipts,
  }));
}

/**
 * Outside the demonstration, orders come only from retailers whose customers sign in on the
 * retailer's own page, on their device.
 */
function offered({ name, features }: Retailer): readonly Feature[] {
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
